import { type Html, html } from '../../html.ts'
import { linkToAll } from '../galleries.ts'
import { addressOf } from '../pageFiles.ts'
import { hasLongName, showLinks, showSign, showVisit, type Visit } from './page.ts'

/** For phones without scripts. */
export const looksAgain = html`<noscript><meta http-equiv="refresh" content="10" /></noscript>`

/** Three pictures on a cord, still developing, and what there is to say. */
export function showCord(text: string, more: Html | '' = '') {
  const guests = html`<span><i><img src="${addressOf('guests.webp')}" alt="" /></i></span>`
  return html`<section class="soon"><div class="cord">${[guests, guests, guests]}</div><h1>${text}</h1>${more}</section>`
}

/** In place of pictures that there aren't, or that nobody may see. The page looks again when that may be over soon. */
export function showMessage(
  visit: Visit,
  text: string,
  { status, isPassing }: { status?: number; isPassing?: boolean } = {},
) {
  const { gallery, isOpen, words } = visit
  return showVisit(
    visit,
    html`
      <main class="gallery ${hasLongName(visit) ? 'long' : ''}">
        <div class="panel">
          ${showSign(visit, 'gallery')}
          ${showCord(text, status === 404 && isOpen ? html`<a class="further" href="${linkToAll(gallery)}">${words.all}</a>` : '')}
          ${isPassing ? looksAgain : ''}
          ${showLinks(visit, 'gallery')}
        </div>
      </main>`,
    { status, scripts: isPassing ? ['wall.js'] : [] },
  )
}
