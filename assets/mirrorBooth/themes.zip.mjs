// The mirror booth's themes, in the looks that the application's themes have. Black is mirror behind the glass, so nothing
// has a ground. One file serves all languages, so nothing has words.
import { circle, fill, keyed, path, SETTLE, SWING, shapes } from '../lotties/make/kit.mjs'
import { around, footOf, guest } from '../lotties/make/scene.mjs'
import { drawing, words } from '../lotties/make/svg.mjs'
import { animation, button, count, processing, touchToStart } from '../packs/themes/documents.mjs'
import { looks } from '../packs/themes/looks.mjs'

const SIZE = [1080, 1920]
const [WIDTH, HEIGHT] = SIZE

/** Every file of the pack, with its path in the archive. */
export default function files() {
  return Object.entries(looks).flatMap(([theme, look]) =>
    Object.entries(animations(look)).map(([name, document]) => ({
      name: `${theme}/${name}.json`,
      data: Buffer.from(JSON.stringify(document)),
    })),
  )
}

function animations(look) {
  const ring = processing(look, false)
  const found = {
    'Session/photo': button(look, 'photo'),
    'Session/aiphoto': button(look, 'ai'),
    'Session/animatedgif': button(look, 'gif'),
    'Session/video': button(look, 'video'),
    'Session/boomerang': button(look, 'boomerang'),
    'Session/slomo': button(look, 'slomo'),
    'Touch to start/touchtostart': touchToStart(look, false, ' '),
    'Countdown/countdown_portrait': count(look, false),
    'Processing media/processingmedia': { ...ring, layers: ring.layers.slice(0, -1) },
    'Recording/recording': recording(),
    'Are you ready/areyouready': visit(look, eyes),
    'Strike a pose/strikeapose': visit(look, flash),
    'Great job/greatjob': visit(look, star),
    'Thanks/thankyou': visit(look, heart, { seconds: 3 }),
  }
  for (let left = 1; left <= 10; left++) {
    const print = [...words(String(left), { y: 69, size: 300, colour: look.ink }), ...drawing(paper(look.arch))]
    found[`Inbetween/${left}`] = visit(look, print, { seconds: 2, guests: [] })
  }
  return found
}

/** Something pops up in the middle while guests look in from below. Then all of it goes: the booth waits for the end. */
function visit(look, middle, { seconds = 2.5, guests = look.guests.slice(0, 2) } = {}) {
  const end = seconds * 30
  const free = around(WIDTH / 2, HEIGHT / 2, 760, 900)
  return animation('Visit', SIZE, seconds, [
    shapes(typeof middle === 'string' ? drawing(middle) : middle, {
      name: 'Middle',
      position: [WIDTH / 2, 820],
      scale: keyed([4, 14, 20, end - 8, end].map((frame, index) => [frame, [0, 112, 100, 100, 0][index]]).map(both)),
    }),
    ...guests.map((figure, index) => {
      const side = index ? 1 : -1
      const place = { x: WIDTH / 2 + side * 250, y: 1560, scale: 1.9 }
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
    shapes(drawing(look.around(WIDTH, HEIGHT, 31, free), { x: -WIDTH / 2, y: -HEIGHT / 2 }), {
      name: 'Around',
      position: [WIDTH / 2, HEIGHT / 2],
      scale: keyed([0, 22, end].map((frame, index) => [frame, [35, 100, 108][index]]).map(both), SETTLE),
      opacity: keyed([0, 8, end - 10, end].map((frame, index) => [frame, [0, 100, 100, 0][index]])),
    }),
  ])
}
const both = ([frame, size]) => [frame, [size, size]]

/** Loops, above the faces. */
const recording = () =>
  animation('Recording', SIZE, 2, [
    shapes([path(circle(90)), fill('#E8323A')], {
      name: 'Dot',
      anchor: [45, 45],
      position: [WIDTH / 2, 180],
      opacity: keyed(
        [0, 30, 60].map((frame, index) => [frame, [100, 45, 100][index]]),
        SWING,
      ),
    }),
  ])

const star = '<path d="M0,-230L62,-78L226,-66L100,40L140,200L0,112L-140,200L-100,40L-226,-66L-62,-78Z" fill="#F9B233"/>'
const heart =
  '<path d="M0,190C-320,-16 -224,-240 -112,-224C-40,-224 0,-160 0,-120C0,-160 40,-224 112,-224C224,-240 320,-16 0,190Z" fill="#E8604C"/>'
const flash =
  '<path d="M0,-260L48,-70L230,-120L90,20L230,140L40,90L0,270L-40,90L-230,140L-90,20L-230,-120L-48,-70Z" fill="#FFFFFF"/>'
const eyes =
  '<g fill="#FFFFFF"><ellipse cx="-120" cy="0" rx="105" ry="130"/><ellipse cx="120" cy="0" rx="105" ry="130"/></g><g fill="#2B2233"><circle cx="-100" cy="-40" r="52"/><circle cx="140" cy="-40" r="52"/></g>'
const paper = (colour) =>
  `<rect x="-210" y="-250" width="420" height="500" rx="24" fill="#FFFFFF"/><rect x="-180" y="-220" width="360" height="360" rx="10" fill="${colour}"/>`
