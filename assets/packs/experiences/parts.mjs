// What the pictures of experiences share.
import { svg } from '../../art/kit/people.mjs'
import { text, textWidth } from '../../art/kit/type.mjs'

const DARK = '#191919'

/** For game_title.png: words on a dark cloud, so that they can lie on any picture. */
export function title(lines, colour) {
  const font = 'party'
  const widest = Math.max(...lines.map((line) => textWidth(line, { font, size: 1 })))
  const size = Math.min(36, 186 / widest)
  const placed = lines.map((line, index) => {
    const y = 94 - size * (0.5 + (lines.length - 1 - index) * 0.96)
    const half = (textWidth(line, { font, size }) - size * 0.5) / 2
    const words = (fill, extra) => text(line, 110, y + size * 0.36, { font, size, fill, extra })
    return {
      cloud: `<path d="M${110 - half},${y}h${2 * half}" stroke="${DARK}" stroke-width="${size}" stroke-linecap="round"/>`,
      edge: words(DARK, `stroke="${DARK}" stroke-width="11" stroke-linejoin="round"`),
      words: words(colour),
    }
  })
  const art = ['cloud', 'edge', 'words'].flatMap((part) => placed.map((line) => line[part])).join('')
  return svg(880, 400, `<g transform="scale(4)">${art}</g>`)
}

/** For theme/Sharing/bg.png: little happens behind a result and its buttons. `below` is art on the lower edge, 0 high. */
export const calm = (look, below = '') =>
  svg(
    1080,
    1920,
    `<g opacity=".16">${look.around(1080, 1920, 7, (_, y) => y > 1600)}</g><g transform="translate(540,1920)">${below}</g>`,
    look.ground,
  )
