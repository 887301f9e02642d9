// What appears on the television beside the guests, as SVG. The middle of each is at (0, 0).
import { cast, extras, hand } from '../../../art/kit/people.mjs'
import { NIGHT } from '../scene.mjs'

export const [LILAC, CORAL, SUN, GREEN, BLUE] = ['#D3CCFF', '#F98370', '#F9B233', '#54B385', '#5E86A8']
const RAY = '#31266A'
const SHADE = 'opacity=".6"'

export const box = (x, y, width, height, colour, radius = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${colour}" ${more}/>`
const disc = (x, y, radius, colour, more = '') => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}" ${more}/>`
export const line = (path, colour, width, more = '') =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`

/** Stripes from the middle: stretched or turned by a quarter, they look the same. */
export function rays(width, height, count = 16) {
  const reach = Math.hypot(width, height)
  const end = (step) => {
    const angle = ((step - 0.5) * Math.PI) / count
    return `${(width / 2 + Math.cos(angle) * reach).toFixed(0)},${(height / 2 + Math.sin(angle) * reach).toFixed(0)}`
  }
  const stripes = Array.from(
    { length: count },
    (_, i) => `M${width / 2},${height / 2}L${end(2 * i)}L${end(2 * i + 1)}Z`,
  )
  return `${box(0, 0, width, height, NIGHT)}<path d="${stripes.join('')}" fill="${RAY}"/>`
}

/** A finder's four corners. */
export function corners(width, height, { reach = 120, bend = 48, thick = 20 } = {}) {
  const [x, y] = [width / 2, height / 2]
  const signs = [-1, 1].flatMap((a) => [-1, 1].map((b) => [a, b]))
  const corner = ([a, b]) =>
    `M${a * (x - reach)},${b * y}L${a * (x - bend)},${b * y}Q${a * x},${b * y} ${a * x},${b * (y - bend)}L${a * x},${b * (y - reach)}`
  return line(signs.map(corner).join(''), '#FFFFFF', thick)
}

/** Short lines around a point, from one angle to another: something claps, or shines. */
export function sparks(from, to, count, first, last) {
  const lines = Array.from({ length: count }, (_, i) => {
    const angle = ((first + ((last - first) * i) / (count - 1)) * Math.PI) / 180
    const end = (radius) => `${(Math.sin(angle) * radius).toFixed(0)},${(-Math.cos(angle) * radius).toFixed(0)}`
    return `M${end(from)}L${end(to)}`
  })
  return line(lines.join(''), '#FFFFFF', 13)
}

export function star(radius) {
  const points = Array.from({ length: 24 }, (_, i) => {
    const [angle, far] = [(Math.PI * i) / 12, i % 2 ? radius * 0.62 : radius]
    return `${(Math.sin(angle) * far).toFixed(1)},${(-Math.cos(angle) * far).toFixed(1)}`
  })
  return `<path d="M${points.join('L')}Z" fill="${SUN}" stroke="${SUN}" stroke-width="${radius * 0.12}" stroke-linecap="round"/>`
}

export const heart =
  `<path d="M0,88C-92,22 -96,-20 -84,-48C-66,-88 -16,-84 0,-42C16,-84 66,-88 84,-48C96,-20 92,22 0,88Z" fill="${CORAL}"/>` +
  line('M-60,-34Q-56,-52 -40,-56', '#FFFFFF', 11, 'opacity=".7"')

export const lamp = (radius) => disc(0, 0, radius, '#1A1B23', SHADE)
export const light = (radius) => disc(0, 0, radius, '#E5432F')
export const peg = box(-9, -34, 18, 56, CORAL, 5) + box(-9, -10, 18, 6, '#C7563F')
export const tick = disc(0, 0, 92, GREEN) + line('M-39,4L-9,33L40,-28', '#FFFFFF', 18)
export const printer =
  box(-330, -40, 660, 330, '#5B46B8', 54) +
  box(-330, 170, 660, 120, '#4B389F', 54) +
  box(-330, 170, 660, 60, '#4B389F') +
  box(-270, -110, 540, 110, '#8E7FE6', 30) +
  box(-250, 60, 500, 34, '#1A1340', 17) +
  disc(258, 4, 13, GREEN) +
  disc(214, 4, 13, SUN)

/** What the count shows when there is nothing left to count, for a dial of this radius. */
export const smile = (r) =>
  line(`M${-r * 0.3},${-r * 0.3}V${-r * 0.2}M${r * 0.3},${-r * 0.3}V${-r * 0.2}`, '#FFFFFF', r * 0.15) +
  line(`M${-r * 0.46},${r * 0.14}Q0,${r * 0.66} ${r * 0.46},${r * 0.14}`, '#FFFFFF', r * 0.13)

// ---- photos ---------------------------------------------------------------------------------------------------------

/** A sheet of photo paper, and where the picture is on it: `[x, y, width, height]`. */
export function sheet(width, height, { edge = 18, foot = 70, ground = LILAC } = {}) {
  const picture = [edge - width / 2, edge - height / 2, width - 2 * edge, height - edge - foot]
  const paper =
    box(8 - width / 2, 12 - height / 2, width, height, '#1A1340', 6, 'opacity=".35"') +
    box(-width / 2, -height / 2, width, height, '#FFFCF7', 6) +
    box(...picture, ground)
  return { paper, picture }
}

/** Photos of other guests, as they stand on a picture's lower edge. */
export const others = [
  [
    '#F7B7A3',
    cast.mia({ x: 62, y: -96, s: 0.62, eyes: 'happy', extra: [['partyhat', GREEN]] }) +
      cast.leo({ x: -62, y: -100, s: 0.62, extra: [['partyhat', '#7752FE']] }),
  ],
  [
    '#F0C25E',
    cast.oma({ x: -58, y: -118, s: 0.66, mouth: 'laugh' }) +
      cast.opa({ x: 64, y: -124, s: 0.68, extra: ['crown'], eyes: 'happy' }),
  ],
  ['#BFDCCD', cast.sara({ x: -56, y: -112, s: 0.66 }) + cast.lin({ x: 66, y: -108, s: 0.64, eyes: 'wink' })],
  [
    '#EBD5C8',
    cast.emma({ x: -54, y: -116, s: 0.64, mouth: 'laugh' }) + cast.noah({ x: 62, y: -128, s: 0.68, eyes: 'happy' }),
  ],
]

// ---- guests ---------------------------------------------------------------------------------------------------------

/** Three guests whom the animations follow, as they are when they laugh. */
export const ada = (change) => cast.ada(change)
export const oma = (change) => cast.oma({ mouth: 'laugh', ...change })
/** Oma with wide eyes. Her curls hide half of her brows, and what is left of them would look angry. */
export const wideOma = (change) => cast.oma({ eyes: 'wide', brow: 'none', ...change })
export const tom = (change) => cast.tom({ mouth: 'laugh', eyes: 'happy', ...change })

export const together = [
  ['Ada', ada({ tilt: 5 }), -200, -330, 1],
  ['Tom', cast.tom({ tilt: -5, mouth: 'laugh' }), 200, -350, 1],
  ['Oma', oma(), 4, -230, 0.9],
]

/** An arm whose palm is at (0, 0). Its sleeve is longer than the kit's, so that it reaches a body or the picture's edge. */
export const arm = (skin, sleeve, length = 260) => line(`M0,200V${length}`, sleeve, 62) + hand(0, 0, skin, 0, 1, sleeve)
export const mirrored = (art) => `<g transform="scale(-1,1)">${art}</g>`
export { cast, extras }
