import { background, type Look, upTo } from './drawing.ts'

const colours = ['#ef5b4c', '#2f9c95', '#f7b538']

/** From 0 to 1, and always the same for the same number. */
const scatter = (seed: number) => Math.abs((Math.sin(seed * 12.9898 + 4.1) * 43758.5453) % 1)

/** Picture after picture flies to its place between confetti. */
export const collage: Look = {
  name: 'Collage 5',
  asks: ['title', 'text', 'logo', 'song'],
  sample: { title: 'What a party!', text: 'See you next time' },
  words: { font: 'Gluten', weight: 700, letter: 0.6, ink: '#ffffff', fill: '#ef5b4c' },
  seconds: 1.6,
  move: 'gather',
  veil: '#fbe9cf@0.8',
  area: [0.02, 0.02, 0.98, 0.98],
  border: [0.5, 0.5],
  drawPage({ width, height, unit }) {
    const confetti = upTo(90).map((dot) => {
      const [x, y] = [scatter(dot) * width, scatter(dot + 200) * height]
      return `<circle cx="${x}" cy="${y}" r="${(0.5 + (dot % 3) * 0.4) * unit}" fill="${colours[dot % 3]}"/>`
    })
    return background('#fbe9cf') + confetti.join('')
  },
}
