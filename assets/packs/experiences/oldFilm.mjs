// How films of the silent age looked.
import { text } from '../../art/kit/type.mjs'

const [DARK, LIGHT] = [
  [20, 17, 14],
  [246, 238, 222],
]
/**
 * The same two tones as DARK and LIGHT, written as hex. Black art therefore turns into exactly
 * this ink and white into the paper below, so change them together.
 */
export const INK = '#14110E'
export const PAPER = '#F6EEDE'

/** A drawing in the greys of an old print. */
export const grey = (art) =>
  art.replace(/"#([0-9a-f]{6}|[0-9a-f]{3})"/gi, (_, hex) => {
    const full = hex.length === 3 ? [...hex].map((digit) => digit + digit).join('') : hex
    const [red, green, blue] = [0, 2, 4].map((at) => Number.parseInt(full.slice(at, at + 2), 16) / 255)
    // The weights add up to 1, which keeps the result between the two tones. For #F9B233 the light
    // is about 0.73, and the mix becomes #b8b2a5. Only colours in double quotes and with three or
    // six digits are replaced; names and references such as url(#photo) stay as they are.
    const light = 0.3 * red + 0.59 * green + 0.11 * blue
    const mixed = DARK.map((dark, channel) => Math.round(dark + (LIGHT[channel] - dark) * light))
    return `"#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}"`
  })

/** What is written between two scenes, in its frame. `middle` is where that stands. */
export function card(width, height, words, size, middle = [0, 0]) {
  const [x, y] = [width / 2, height / 2]
  const line = (inset, weight) =>
    `<rect x="${inset - x}" y="${inset - y}" width="${width - 2 * inset}" height="${height - 2 * inset}" rx="4" fill="none" stroke="${PAPER}" stroke-width="${weight}"/>`
  // Corners of curled leaves.
  const curl = `<path d="M6,70C6,30 30,6 70,6M16,16C44,18 52,34 44,46C36,56 22,48 28,38M16,16C18,44 34,52 46,44" fill="none" stroke="${PAPER}" stroke-width="5" stroke-linecap="round"/><circle cx="16" cy="16" r="8" fill="${PAPER}"/>`
  const corners = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([across, down]) => {
    // The curl is drawn for the upper left, and the scale flips it so that it points inwards
    // everywhere. Its ink square hides the ends of the frame lines, so the corners must be added
    // after them.
    const [left, top] = [across * (x - 26), down * (y - 26)]
    return `<g transform="translate(${left},${top}) scale(${-across},${-down})"><rect width="84" height="84" x="-8" y="-8" fill="${INK}"/>${curl}</g>`
  })
  return (
    `<g transform="translate(${middle})"><rect x="${-x}" y="${-y}" width="${width}" height="${height}" fill="${INK}"/>` +
    line(26, 4) +
    line(40, 2) +
    corners.join('') +
    text(words, 0, size * 0.34, { font: 'serif', size, fill: PAPER }) +
    '</g>'
  )
}
