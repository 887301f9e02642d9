/*
 * Draws an album page: cream paper with a double golden frame, a twig in two opposite corners, and
 * the cards with a golden edge on top. The twig is built once, when the module loads, in units of
 * the frame, and each page scales it to its own size.
 */
import { background, type Look, paper, rect, upTo } from './drawing.ts'

const GOLD = '#c4a565'
const LEAF = '#9db09a'

const leaves = upTo(6).map((leaf) => {
  // Leaves sit on the stem's diagonal from 3 to 10.5, and point in turn to -3 and 93 degrees,
  // which is 48 to either side of it.
  const at = (2 + leaf) * 1.5
  const angle = 45 + (leaf % 2 ? 48 : -48)
  return `<path transform="translate(${at},${at}) rotate(${angle})" d="M0,0Q2.2,-1.5 4.6,0Q2.2,1.5 0,0Z" fill="${LEAF}"/>`
})
const twig = `<path d="M1,1L13,13" stroke="${LEAF}" stroke-width=".25"/>${leaves.join('')}`

/** An album with golden lines, whose leaves turn. */
export const weddingAlbum: Look = {
  name: 'Wedding album 3',
  asks: ['title', 'text', 'song'],
  sample: { title: 'Just married', text: 'Thank you for celebrating with us' },
  words: { font: 'Playfair', weight: 400, letter: 0.5, ink: '#6d5a3a', fill: '#fffefb' },
  most: 3,
  seconds: 3.4,
  move: 'turn',
  area: [0.1, 0.08, 0.9, 0.92],
  border: [1.6, 1.6],
  drawPage({ width, height, unit, cards }) {
    const line = (edge: number, thick: number) =>
      rect(
        { x: edge, y: edge, width: width - 2 * edge, height: height - 2 * edge },
        `fill="none" stroke="${GOLD}" stroke-width="${thick}"`,
      )
    // The negative scale turns the twig by half a circle, so that it grows inwards from the lower
    // right corner too.
    const corners = [`scale(${unit})`, `translate(${width},${height}) scale(${-unit})`]
    const glued = cards.map(
      (card) => paper(card, unit, '#fffefb') + rect(card, `fill="none" stroke="${GOLD}" stroke-width="${0.16 * unit}"`),
    )
    return `${background('#f6f0e6')}${line(2.4 * unit, 0.3 * unit)}${line(3.2 * unit, 0.12 * unit)}
      ${corners.map((corner) => `<g transform="${corner}">${twig}</g>`).join('')}${glued.join('')}`
  },
}
