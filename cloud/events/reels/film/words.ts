// Cards with words and a logo, as drawings.
import { html } from '../../../html.ts'
import { type Lettering, svg } from '../looks/drawing.ts'

/** Height of a line of text, for its letters. */
const LINE = 1.2

/** What no font draws, and what no drawing may hold: emojis have their colours from fonts that FFmpeg can't use. */
const unwritable = /\p{Emoji_Presentation}|\p{Emoji_Modifier}|\u{fe0f}|\u{200d}|\p{Cc}|\p{Cs}|\p{Cn}/gu

/** A text in the number of lines in which its letters get largest. `letter` is how wide one is, for its height. */
function typeset(text: string, letter: number, width: number, height: number) {
  const words = text.split(' ').filter(Boolean)
  let best = { lines: [] as string[], size: 0 }
  for (let count = 1; count <= Math.min(20, words.length); count++) {
    const lines: string[] = []
    let line = ''
    for (const word of words) {
      const longer = `${line} ${word}`.trim()
      const isFull = line && longer.length - word.length / 2 > text.length / count
      if (isFull) lines.push(line)
      line = isFull ? word : longer
    }
    lines.push(line)
    const size = Math.min(height / lines.length / LINE, width / letter / Math.max(...lines.map(({ length }) => length)))
    if (size > best.size) best = { lines, size }
  }
  return best
}

/** A card with words, and a logo above them: a picture like all others. The logo is a PNG. */
export function drawCard({ font, weight, letter, ink, fill }: Lettering, text: string, ratio: number, logo?: Buffer) {
  const [width, height] = [1000, Math.round(1000 / ratio)]
  const plain = text.replace(/\s+/g, ' ').replace(unwritable, '').trim()
  const place = plain
    ? `x="200" y="${height * 0.1}" width="600" height="${height * 0.4}"`
    : `x="100" y="${height * 0.1}" width="800" height="${height * 0.8}"`
  const picture = logo ? `<image ${place} xlink:href="data:image/png;base64,${logo.toString('base64')}"/>` : ''
  const top = logo ? height * 0.54 : height * 0.1
  const room = height * 0.9 - top
  const { lines, size } = typeset(plain, letter, width * 0.8, Math.min(room, height * 0.7))
  const first = top + (room - lines.length * size * LINE) / 2
  const written = lines.map(
    (line, index) => html`<text x="500" y="${first + (index + 0.75) * size * LINE}">${line}</text>`.text,
  )
  return svg(
    width,
    height,
    `<rect width="100%" height="100%" fill="${fill}"/>${picture}
    <g font-family="${font}, sans-serif" font-weight="${weight}" font-size="${size}" text-anchor="middle" fill="${ink}">${written.join('')}</g>`,
  )
}
