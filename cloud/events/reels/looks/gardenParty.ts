/*
 * Draws an evening sky with a string of lights, from which the cards of a page hang on threads.
 * SVG paints in the order of the text: threads come before rope and bulbs, and the cards with
 * their pegs come last, so they cover the threads' ends.
 */
import { background, type Look, paper, rect, turned, upTo } from './drawing.ts'

const bulbColours = ['#ffd166', '#ff9f80', '#fff1c9', '#8fe0c8']

/** Pictures hang on threads below a string of lights. */
export const gardenParty: Look = {
  name: 'Garden party 1',
  asks: ['title', 'text', 'logo', 'song'],
  sample: { title: 'Summer party', text: 'Thank you for coming!' },
  words: { font: 'Caveat', weight: 700, letter: 0.45, ink: '#2b3a55', fill: '#fffdf7' },
  most: 3,
  seconds: 2.8,
  move: 'pan',
  area: [0.04, 0.14, 0.96, 0.95],
  border: [2, 6],
  tilt: 1.6,
  drawPage({ width, height, unit, cards }) {
    // Must stay above the cards, since the threads run down from here. The area for pictures
    // starts at 0.14 of the height.
    const rope = 0.07 * height
    const bulbs = upTo(8).map((bulb) => {
      // Bulbs stand in the middle of their eighth. At a width of 800 they are at 50, 150 and so on
      // to 750, so pages side by side keep the distance of 100.
      const x = ((bulb + 0.5) * width) / 8
      const y = rope + 2.2 * unit
      const colour = bulbColours[bulb % bulbColours.length]
      return `<circle cx="${x}" cy="${y}" r="${4 * unit}" fill="${colour}" opacity=".16"/>
        <path d="M${x},${rope}v${1.4 * unit}" stroke="#1c2c40" stroke-width="${unit}"/>
        <circle cx="${x}" cy="${y}" r="${1.3 * unit}" fill="${colour}"/>`
    })
    const threads = cards.map(
      ({ x, y, width }) => `<path d="M${x + width / 2},${rope}V${y}" stroke="#f5e9d0" stroke-width="${0.25 * unit}"/>`,
    )
    // The peg reaches from 2.4 units above the card's upper edge to 1.6 below it. It shares the
    // card's group and so tilts with it, while the thread stays upright.
    const hung = cards.map((card) => {
      const peg = {
        x: card.x + card.width / 2 - 0.7 * unit,
        y: card.y - 2.4 * unit,
        width: 1.4 * unit,
        height: 4 * unit,
      }
      return turned(card, paper(card, unit, '#fffdf7') + rect(peg, `rx="${0.4 * unit}" fill="#d9a05b"`))
    })
    return `<linearGradient id="dusk" x2="0" y2="1"><stop stop-color="#24496b"/><stop offset="1" stop-color="#3f8a86"/></linearGradient>
      ${background('url(#dusk)')}${threads.join('')}
      <path d="M0,${rope}H${width}" stroke="#1c2c40" stroke-width="${0.5 * unit}"/>${bulbs.join('')}${hung.join('')}`
  },
}
