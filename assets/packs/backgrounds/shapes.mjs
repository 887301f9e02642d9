// What the scenes are made of. All of them are flat: a shape has one colour.
import { rnd } from '../../art/kit/people.mjs'

export const [W, H] = [1240, 1844]

/**
 * The unary plus turns the text of toFixed back into a number, so 12.04 is written as 12 and not
 * as 12.0.
 */
const short = (value) => +value.toFixed(1)
export const times = (count, draw) => Array.from({ length: count }, (_, index) => draw(index)).join('')
/**
 * SVG applies these from right to left: the art is scaled, then turned, then moved. Mirroring
 * negates the x scale alone, so the art flips about its own x = 0 before it is turned.
 */
export const place = (x, y, art, turn = 0, size = 1, mirrored = false) =>
  `<g transform="translate(${short(x)},${short(y)}) rotate(${short(turn)}) scale(${mirrored ? -size : size},${size})">${art}</g>`
export const box = (x, y, width, height, fill, round = 0) =>
  `<rect x="${short(x)}" y="${short(y)}" width="${short(width)}" height="${short(height)}" rx="${round}" fill="${fill}"/>`
export const disc = (x, y, radius, fill) =>
  `<circle cx="${short(x)}" cy="${short(y)}" r="${short(radius)}" fill="${fill}"/>`
/** Discs of one centre, the largest first. */
export const rings = (x, y, list) => list.map(([radius, fill]) => disc(x, y, radius, fill)).join('')
export const shape = (path, fill) => `<path d="${path}" fill="${fill}"/>`
export const polygon = (points, fill) => shape(`M${points.map((point) => point.map(short)).join('L')}Z`, fill)
export const line = (path, colour, width) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

/** Everything below a soft line through these heights, which lie evenly from left to right. */
export function hills(heights, fill) {
  // Takes at least two heights, as a single one would divide by zero.
  const step = W / (heights.length - 1)
  // Inner heights are control points, and each curve ends midway to the next one, which keeps the
  // joins smooth. Heights 100, 200, 100 give curves that end at (310,150) and (930,150), with a
  // crest at 175 and not 200.
  const middles = heights
    .slice(1)
    .map(
      (height, index) =>
        `Q${short(index * step)},${heights[index]} ${short((index + 0.5) * step)},${(heights[index] + height) / 2}`,
    )
  return shape(`M0,${heights[0]}${middles.join('')}L${W},${heights.at(-1)}V${H}H0Z`, fill)
}

/** Pieces that keep their distance from each other, where `isFree` lets them. */
export function strewn({ seed, step, isFree = () => true, draw }) {
  const random = rnd(seed)
  let found = ''
  for (let y = step / 2; y < H + step; y += step)
    for (let x = step / 2; x < W + step; x += step) {
      // A piece moves at most 0.35 of a step each way. With a step of 100, two neighbours in a row
      // stay at least 30 apart.
      const [px, py] = [x + (random() - 0.5) * step * 0.7, y + (random() - 0.5) * step * 0.7]
      // Drawn before isFree is asked, so a refused piece uses up its random numbers too. Changing
      // isFree then leaves the other pieces as they were.
      const piece = draw(px, py, random)
      if (isFree(px, py)) found += piece
    }
  return found
}

export const pick = (list, random) => list[Math.floor(random() * list.length)]

/** Bulbs on a wire that hangs from one point to another. */
export function lights([x1, y1], [x2, y2], sag, { wire = '#1E1744', bulb = '#FFE3A3', halo } = {}) {
  // The last term is 0 at both ends and equals the sag in the middle. The wire's control point
  // hangs at twice the sag, which gives the same curve, so the bulbs sit on it.
  const at = (t) => [x1 + (x2 - x1) * t, y1 + (y2 - y1) * t + sag * 4 * t * (1 - t)]
  // About one bulb for every 95 units: a span of 380 gets 4, one under 47.5 gets none.
  const count = Math.round(Math.hypot(x2 - x1, y2 - y1) / 95)
  const bulbs = times(count, (index) => {
    const [x, y] = at((index + 0.5) / count)
    return (halo ? disc(x, y + 20, 34, halo) : '') + box(x - 6, y - 2, 12, 14, wire) + disc(x, y + 22, 15, bulb)
  })
  return line(`M${x1},${y1}Q${(x1 + x2) / 2},${(y1 + y2) / 2 + sag * 2} ${x2},${y2}`, wire, 5) + bulbs
}

export function star(x, y, radius, fill, points = 5, inner = 0.45) {
  const corner = (_, index) => {
    // The quarter turn back puts the first corner straight up. Even corners lie on the full
    // radius, odd ones on the inner.
    const angle = (index * Math.PI) / points - Math.PI / 2
    const reach = index % 2 ? radius * inner : radius
    return [x + Math.cos(angle) * reach, y + Math.sin(angle) * reach]
  }
  return polygon(Array.from({ length: points * 2 }, corner), fill)
}

/** A palm whose crown is at 0,0. */
export function palm(height, trunk, dark, light) {
  const frond = (turn, length, fill) =>
    `<path d="M0,0Q${length * 0.5},${-length * 0.5} ${length},${length * 0.16}Q${length * 0.5},${-length * 0.14} 0,0Z" fill="${fill}" transform="rotate(${turn})"/>`
  const half = frond(62, 270, dark) + frond(-42, 270, dark) + frond(30, 330, light) + frond(-8, 350, dark)
  return (
    shape(`M-14,0Q-10,${height * 0.5} -70,${height}H-16Q24,${height * 0.5} 14,0Z`, trunk) +
    half +
    `<g transform="scale(-1,1)">${half}</g>` +
    disc(-16, 16, 20, trunk) +
    disc(18, 20, 20, trunk)
  )
}

export function fir(height, green, snow) {
  const tier = (top, width, bottom) =>
    polygon(
      [
        [0, top],
        [width, bottom],
        [-width, bottom],
      ].map(([x, y]) => [x * height, y * height]),
      green,
    ) +
    polygon(
      [
        [0, top],
        [width * 0.52, top + (bottom - top) * 0.52],
        [width * 0.2, top + (bottom - top) * 0.42],
        [0, top + (bottom - top) * 0.6],
        [-width * 0.22, top + (bottom - top) * 0.44],
        [-width * 0.52, top + (bottom - top) * 0.52],
      ].map(([x, y]) => [x * height, y * height]),
      snow,
    )
  // From the lowest tier to the top one, so that each covers the tip of the tier below. Sizes are
  // shares of the height: at 200 the tree stands on y = 0, its tip is at -200 and its lowest tier
  // reaches 60 to either side.
  return (
    box(-height * 0.04, -height * 0.1, height * 0.08, height * 0.1, '#4A3560') +
    tier(-0.55, 0.3, -0.08) +
    tier(-0.8, 0.24, -0.34) +
    tier(-1, 0.17, -0.6)
  )
}
