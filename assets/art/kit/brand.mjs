// Icon and word mark. The K is a booth seen by a friend: a post, a smile, an arch, and the lens between them.
import { text, textWidth } from './type.mjs'

const violet = '#591FE2',
  lilac = '#D3CCFF',
  coral = '#F98370'
/** The sign in a square of 100. */
export const sign = (post = '#fff', smile = '#fff', arch = lilac, lens = coral) =>
  `<path d="M27,21V79" stroke="${post}" stroke-width="15" stroke-linecap="round"/><path d="M42.5,50C61,50 74,38 74,21" fill="none" stroke="${smile}" stroke-width="15" stroke-linecap="round"/><path d="M42.5,50C61,50 74,62 74,79" fill="none" stroke="${arch}" stroke-width="15" stroke-linecap="round"/><circle cx="50" cy="26" r="7.5" fill="${lens}"/>`
const tile = (r, inner) =>
  `<rect width="512" height="512" rx="${r}" fill="${violet}"/><g transform="translate(26,26) scale(4.6)">${inner}</g>`
export const icon = () => ({ W: 512, H: 512, art: tile(116, sign()) })
export const square = () => ({ W: 512, H: 512, art: tile(0, sign()) })
export function wordmark(dark) {
  const size = 96,
    w = textWidth('Kalvion', { font: 'bold', size, spacing: -0.02 })
  return {
    W: Math.ceil(128 + w + 8),
    H: 112,
    art:
      `<rect x="4" y="4" width="104" height="104" rx="24" fill="${violet}"/><g transform="translate(8.5,8.5) scale(.95)">${sign()}</g>` +
      text('Kalvion', 128, 90, {
        font: 'bold',
        size,
        anchor: 'start',
        spacing: -0.02,
        fill: dark ? '#fff' : '#343646',
      }),
  }
}
