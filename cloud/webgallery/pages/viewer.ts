import { html } from '../../html.ts'
import { linkToAll } from '../galleries.ts'
import type { Picture } from '../pictures.ts'
import { showIcon, showVisit, type Visit } from './page.ts'
import { showActions } from './single.ts'

/** A picture of the gallery, between its neighbours. */
export function showPicture(visit: Visit, pictures: readonly Picture[], { name, source, isFilm }: Picture) {
  const { gallery, words } = visit
  const picture = isFilm
    ? html`<video class="print now" src="${source}" autoplay loop muted playsinline controls></video>`
    : html`<img class="print now" src="${source}" alt="${words.picture}" />`
  return showVisit(
    visit,
    html`
      <main class="viewer">
        <a class="tile back" href="${linkToAll(gallery)}" aria-label="${words.all}">${showIcon('x')}</a>
        <div class="reel">${picture}</div>
        ${showActions(visit, source, name)}
      </main>`,
  )
}
