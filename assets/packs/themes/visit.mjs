// Something pops up while guests look in from below: how booths say "get ready" and "thank you" without words.
import { keyed, SETTLE, SWING, shapes } from '../../lotties/make/kit.mjs'
import { around, footOf, guest } from '../../lotties/make/scene.mjs'
import { drawing } from '../../lotties/make/svg.mjs'
import { animation } from './documents.mjs'

const HEIGHT = 1920

/**
 * All of it goes in the end: the booth waits for that. `middle` is SVG or shape items around (0, 0), `behind` are layers
 * that stay.
 */
export function visit(look, middle, options = {}) {
  const { seconds = 2.5, guests = look.guests.slice(0, 2), behind = [], width = 1200 } = options
  const end = seconds * 30
  const free = around(width / 2, HEIGHT / 2, 760, 900)
  return animation('Visit', [width, HEIGHT], seconds, [
    shapes(typeof middle === 'string' ? drawing(middle) : middle, {
      name: 'Middle',
      position: [width / 2, 820],
      scale: keyed([4, 14, 20, end - 8, end].map((frame, index) => [frame, [0, 112, 100, 100, 0][index]]).map(both)),
    }),
    ...guests.map((figure, index) => {
      const side = index ? 1 : -1
      const place = { x: width / 2 + side * 250, y: 1560, scale: 1.9 }
      const [x, y] = footOf(place)
      const [up, down] = [
        [x, y],
        [x, y + 900],
      ]
      return guest('Guest', figure, place.scale, {
        position: keyed([0, 14 + index * 4, end - 12, end].map((frame, at) => [frame, [down, up, up, down][at]])),
        rotation: keyed(
          [0, 30, 50, end].map((frame, at) => [frame, [0, 3, -2, 0][at] * side]),
          SWING,
        ),
      })
    }),
    shapes(drawing(look.around(width, HEIGHT, 31, free), { x: -width / 2, y: -HEIGHT / 2 }), {
      name: 'Around',
      position: [width / 2, HEIGHT / 2],
      scale: keyed([0, 22, end].map((frame, index) => [frame, [35, 100, 108][index]]).map(both), SETTLE),
      opacity: keyed([0, 8, end - 10, end].map((frame, index) => [frame, [0, 100, 100, 0][index]])),
    }),
    ...behind,
  ])
}
const both = ([frame, size]) => [frame, [size, size]]

/** What may pop up. */
export const star =
  '<path d="M0,-230L62,-78L226,-66L100,40L140,200L0,112L-140,200L-100,40L-226,-66L-62,-78Z" fill="#F9B233"/>'
export const heart =
  '<path d="M0,190C-320,-16 -224,-240 -112,-224C-40,-224 0,-160 0,-120C0,-160 40,-224 112,-224C224,-240 320,-16 0,190Z" fill="#E8604C"/>'
export const flash =
  '<path d="M0,-260L48,-70L230,-120L90,20L230,140L40,90L0,270L-40,90L-230,140L-90,20L-230,-120L-48,-70Z" fill="#FFFFFF"/>'
export const eyes =
  '<g fill="#FFFFFF"><ellipse cx="-120" cy="0" rx="105" ry="130"/><ellipse cx="120" cy="0" rx="105" ry="130"/></g><g fill="#2B2233"><circle cx="-100" cy="-40" r="52"/><circle cx="140" cy="-40" r="52"/></g>'
