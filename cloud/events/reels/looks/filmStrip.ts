/*
 * Draws one page of a film strip: a glow, two rows of holes along the longer side, the page's
 * number and a dark card behind each picture. Sizes are reckoned along and across the strip first,
 * then swapped for upright frames.
 */
import { background, type Look, rect, upTo } from './drawing.ts'

/** A strip of film that runs along the longer side. */
export const filmStrip: Look = {
  name: 'Film strip 4',
  asks: ['title', 'logo', 'song'],
  sample: { title: 'The big evening' },
  words: { font: 'Oswald', weight: 500, letter: 0.5, ink: '#f6c667', fill: '#1d1916' },
  most: 2,
  seconds: 2.4,
  move: 'roll',
  area: [0.1, 0.1, 0.9, 0.9],
  border: [0.4, 0.4],
  drawPage({ width, height, unit, number, cards }) {
    const isUpright = height > width
    const [long, short] = isUpright ? [height, width] : [width, height]
    // A whole number of holes to a page, so that they meet at its ends.
    const holes = upTo(16).flatMap((hole) =>
      [3 * unit, short - 7.5 * unit].map((across) => {
        // Each hole has 0.3 of its step free on both sides. With a long side of 1600, the first
        // spans 30 to 70 and the last 1530 to 1570, so across two pages the gap is 60, as between
        // neighbours.
        const [along, length, thick] = [((hole + 0.3) * long) / 16, (0.4 * long) / 16, 4.5 * unit]
        const box = isUpright
          ? { x: across, y: along, width: thick, height: length }
          : { x: along, y: across, width: length, height: thick }
        return rect(box, `rx="${0.8 * unit}" fill="#f3e3c3"`)
      }),
    )
    // The holes end 7.5 units from the edge. Upright, the number stands beside them; otherwise its
    // baseline lies below them.
    const [x, y] = isUpright ? [10 * unit, 4 * unit] : [width / 2, 10.6 * unit]
    return `<radialGradient id="lamp"><stop stop-color="#5a3319"/><stop offset="1" stop-color="#17110d"/></radialGradient>
      ${background('url(#lamp)')}${holes.join('')}
      <text x="${x}" y="${y}" font-family="Oswald" font-weight="500" font-size="${3.4 * unit}" fill="#e39b3b">${number + 1}A</text>
      ${cards.map((card) => rect(card, `rx="${0.6 * unit}" fill="#3a3029"`)).join('')}`
  },
}
