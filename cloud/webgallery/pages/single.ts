import { type Html, html } from '../../html.ts'
import { writeTicket } from '../access.ts'
import { linkToAll } from '../galleries.ts'
import { addressOf } from '../pageFiles.ts'
import type { Picture } from '../pictures.ts'
import { showIcon, showLinks, showSign, showVisit, showWords, type Visit } from './page.ts'
import { showActions, showPrint } from './print.ts'

/** What a guest finds behind the link in a message: their own picture or film, or a show reel, and the way to all others. */
export const showOwn = (visit: Visit, picture: Picture, link: string, others: readonly Picture[]) =>
  showSingle(visit, showPrint(visit, picture), {
    actions: showActions(visit, { saved: `${link}&save=1`, shared: link }),
    more: visit.look.isHidden ? '' : showMore(visit, picture, others),
    source: picture.source,
  })

/** A guest can be quicker than the booth's internet. The storage can be away, too. */
export const showWaiting = (visit: Visit, status: 202 | 503) =>
  showSingle(
    visit,
    html`
      <div class="print instant">
        <span><img src="${addressOf('guests.webp')}" alt="" /></span>
        <h1>${status === 202 ? visit.words.soon : visit.words.later}</h1>
        <p>${visit.words.wait}</p>
      </div>
      <noscript><meta http-equiv="refresh" content="10" /></noscript>`,
    { status },
  )

function showSingle(
  visit: Visit,
  print: Html,
  {
    actions = '',
    more = '',
    status,
    source,
  }: { actions?: Html | ''; more?: Html | ''; status?: number; source?: string },
) {
  return showVisit(
    visit,
    html`
      <main class="single">
        <figure class="stage" aria-live="polite">${print}</figure>
        <div class="panel">
          ${showSign(visit, 'single')}
          ${actions}
          ${showWords(visit, 'single')}
          ${more}
          ${showLinks(visit, 'single')}
        </div>
      </main>`,
    { status, source, scripts: ['actions.js', 'prints.js', ...(status ? (['waiting.js'] as const) : [])] },
  )
}

/** Where the others are behind a passcode, the way there begins with a ticket. */
const showMore = ({ gallery, words, isOpen }: Visit, { name }: Picture, others: readonly Picture[]) => html`
  <section class="more">
    <h2><a href="${linkToAll(gallery, isOpen ? {} : { guest: writeTicket(gallery, name) })}">${words.all}${showIcon('chevron-right')}</a></h2>
    ${
      others.length
        ? html`
          <div class="row">
            ${others.map(
              ({ name, small, isFilm, width, height }) => html`
                <a href="${linkToAll(gallery, { picture: name })}" style="--w: ${width}; --h: ${height}">
                  <img src="${small}" alt="${isFilm ? words.film : words.photo}" loading="lazy" />
                </a>`,
            )}
          </div>`
        : ''
    }
  </section>`
