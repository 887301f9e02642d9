/*
 * Draws what lies behind the pictures of a page that cuts on the beat: a plain floor, a fan of
 * rays from its middle, and a white card with a hard shadow for each picture. The page's number
 * picks the colours and the turn of the rays, so neighbouring pages differ.
 */
import { background, type Look, rect, turned, upTo } from './drawing.ts'

const floors = [
  { floor: '#ff3d71', ray: '#ff5c88' },
  { floor: '#5b3df5', ray: '#7359ff' },
  { floor: '#ff8a00', ray: '#ffa030' },
  { floor: '#00a88f', ray: '#12bfa5' },
]

/** Each beat lights the floor in another colour. */
export const danceFloor: Look = {
  name: 'Dance floor 2',
  asks: ['title', 'song'],
  sample: { title: 'What a night!' },
  words: { font: 'Rubik', weight: 800, letter: 0.66, ink: '#ffffff', fill: '#17131f' },
  most: 2,
  seconds: 1.5,
  move: 'beat',
  area: [0.045, 0.05, 0.955, 0.95],
  border: [1, 1],
  tilt: 2,
  drawPage({ width, height, unit, number, cards }) {
    const colours = floors[number % floors.length]
    // Longer than half the diagonal, so that the rays' outer ends lie beyond the frame.
    const far = width + height
    const rays = upTo(12).map((beam) => {
      // Each ray is 15 degrees wide and the next starts 30 degrees on. A page turns them by 10
      // degrees, so page 3 has the rays of page 0 again.
      const [from = 0, to = 0] = [beam, beam + 0.5].map((turn) => ((turn + number / 3) * Math.PI) / 6)
      return `M0,0L${far * Math.cos(from)},${far * Math.sin(from)}L${far * Math.cos(to)},${far * Math.sin(to)}Z`
    })
    const thrown = cards.map((card) => {
      const shadow = { ...card, x: card.x + 1.4 * unit, y: card.y + 1.4 * unit }
      return turned(card, rect(shadow, 'fill="#17131f"') + rect(card, 'fill="#fff"'))
    })
    return `${background(`${colours?.floor}`)}
      <path transform="translate(${width / 2},${height / 2})" d="${rays.join('')}" fill="${colours?.ray}"/>${thrown.join('')}`
  },
}
