import { type Html, html } from '../../html.ts'
import { addressOf } from '../files.ts'
import { linkToAll } from '../galleries.ts'
import type { Picture } from '../pictures.ts'
import { showIcon, showLinks, showSign, showVisit, showWords, type Visit } from './page.ts'

/** What a guest finds behind the link in a message: their own picture or film, and the way to all others. */
export function showOwn(visit: Visit, { source, name, isFilm }: Picture, others: readonly Picture[]) {
  const { words } = visit
  const picture = isFilm
    ? html`<video class="print" src="${source}" autoplay loop muted playsinline controls></video>`
    : html`<img class="print" src="${source}" alt="${words.picture}" />`
  return showSingle(visit, picture, others, showActions(visit, source, name))
}

/** A guest can be quicker than the booth's internet. */
export function showWaiting(visit: Visit, others: readonly Picture[]) {
  const { words } = visit
  const print = html`
    <div class="print instant">
      <span><img src="${addressOf('guests.webp')}" alt="" /></span><h1>${words.soon}</h1><p>${words.wait}</p>
    </div>`
  return showSingle(visit, print, others, '', 3)
}

function showSingle(visit: Visit, print: Html, others: readonly Picture[], actions: Html | '', refresh?: number) {
  return showVisit(
    visit,
    html`
      <main class="single">
        <figure class="stage">${print}</figure>
        <div class="panel">
          ${showSign(visit, 'single')}
          ${actions}
          ${showWords(visit, 'single')}
          ${visit.look.isHidden ? '' : showMore(visit, others)}
          ${showLinks(visit, 'single')}
        </div>
      </main>`,
    { refresh },
  )
}

export const showActions = ({ words }: Visit, source: string, name: string) => html`
  <nav class="act">
    <a class="save" href="${source}" download="${name}">${showIcon('download')}<span>${words.save}</span></a>
  </nav>`

const showMore = ({ gallery, words }: Visit, others: readonly Picture[]) => html`
  <section class="more">
    <h2><a href="${linkToAll(gallery)}">${words.all}${showIcon('chevron-right')}</a></h2>
    ${
      others.length
        ? html`
          <div class="row">
            ${others.map(
              ({ name, small, width, height }) => html`
                <a href="${linkToAll(gallery, { picture: name })}" style="--w: ${width}; --h: ${height}">
                  <img src="${small}" alt="${words.picture}" />
                </a>`,
            )}
          </div>`
        : ''
    }
  </section>`
