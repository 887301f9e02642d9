// The world of the built-in screens: a violet night, confetti, and guests of every age.
import { confetti, extras, hand } from '../../art/kit/people.mjs'
import { fill, GENERATOR, path, rectangle, round, shapes, stack } from './kit.mjs'
import { drawing } from './svg.mjs'

export const NIGHT = '#2A2058'
export const DUSK = '#40308A'
export const PAPER = ['#FFFFFF', '#D8D4FF', '#F98370', '#F9B233', '#54B385']

export const night = (width, height) => shapes([path(rectangle(width, height)), fill(NIGHT)], { name: 'Night' })

/** What guests put on for their photos: the drawing, its size, and where its middle lies in the drawing. */
const PROPS = {
  hat: [extras.partyhat(), 0.6, [-28, -135]],
  stars: [extras.stars(), 0.72, [0, -2]],
  hearts: [extras.hearts(), 0.78, [0, -4]],
  crown: [extras.crown(), 0.66, [10, -110]],
  bow: [extras.bowhair(), 0.9, [0, -96]],
  moustache: [extras.moustache(), 0.85, [0, 38]],
}

/** A prop as items, its middle at (0, 0), for a place of this size. */
export function photoProp(name, size) {
  const [figure, scale, [x, y]] = PROPS[name]
  const zoom = (scale * size) / 140
  return drawing(figure, { x: -x * zoom, y: -y * zoom, scale: zoom })
}

/**
 * Confetti over a canvas, as items. `free` is where none may lie: a function of x and y. `size` is that of a piece,
 * 1 for a piece 18 long.
 */
export const scattered = ({ width, height, count, seed, free = () => false, size = 1, colours = PAPER }) =>
  drawing(
    confetti(width / size, height / size, count, seed, colours, (x, y) => free(x * size, y * size)),
    { scale: size, loose: true },
  )

/** Leaves a band for words free, as wide as they get. */
export const around = (x, y, width, height) => (px, py) => Math.abs(px - x) < width / 2 && Math.abs(py - y) < height / 2

/** How far below the face a guest is fixed to the ground, in the figures' own size. */
const FOOT = 400

/** The point around which a guest nods whose face is at (x, y). */
export const footOf = ({ x, y, scale }) => [round(x, 2), round(y + FOOT * scale, 2)]

/** One guest as a layer that turns around its foot, where its position belongs. `scale` is the drawing's. */
export const guest = (name, figure, scale, transform) =>
  shapes(drawing(figure, { scale, y: -FOOT * scale }), { name, ...transform })

/** A raised arm for the guest whose face is at (x, y): -1 is the left one on the picture. It turns around its elbow. */
export function arm(name, { x, y, scale }, { side, skin, sleeve, reach = 138, size = 1, ...transform }) {
  const length = 230 * size * scale
  return shapes(drawing(hand(0, 0, skin, 0, size, sleeve), { scale, y: -length }), {
    name,
    position: [round(x + side * reach * scale, 2), round(y - 40 * scale + length, 2)],
    ...transform,
  })
}

/**
 * A document for lying screens, from what stands before the night. The flattest show only its middle, from 80 to 720,
 * and tablets lose 70 at each side.
 */
export function lying(name, end, draw) {
  const size = { width: 1422, height: 800 }
  return {
    nm: name,
    ddd: 0,
    h: size.height,
    w: size.width,
    meta: { g: GENERATOR },
    v: '5.7.0',
    fr: 60,
    ip: 0,
    op: end,
    layers: stack([...draw(size), night(size.width, size.height)], { ip: 0, op: end + 1, hd: false }),
    assets: [],
  }
}
