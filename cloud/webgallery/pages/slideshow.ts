import { html } from '../../html.ts'
import { linkToAll } from '../galleries.ts'
import type { Picture } from '../pictures.ts'
import { showIcon, showSign, showVisit, showWords, type Visit } from './page.ts'

/** One picture after the other, for a phone or a large display at the party. */
export function showSlideshow(visit: Visit, pictures: readonly Picture[]) {
  const { gallery, look, words } = visit
  return showVisit(
    visit,
    html`
      <main class="show ${look.transition}">
        ${showSign(visit, 'slideshow')}
        <picture><img class="print" src="${pictures[0]?.source ?? ''}" alt="${words.picture}" /></picture>
        ${showWords(visit, 'slideshow')}
        <nav class="controls">
          <a class="tile" href="${linkToAll(gallery)}" aria-label="${words.close}">${showIcon('x')}</a>
        </nav>
      </main>`,
    { className: 'night' },
  )
}
