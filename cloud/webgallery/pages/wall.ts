import { html } from '../../html.ts'
import { addressOf } from '../files.ts'
import { linkToAll } from '../galleries.ts'
import type { Picture } from '../pictures.ts'
import { showIcon, showLinks, showSign, showVisit, showWords, type Visit } from './page.ts'

/** All pictures of the event. */
export function showWall(visit: Visit, pictures: readonly Picture[]) {
  const { gallery, words } = visit
  const wall = pictures.map(
    ({ name, small, width, height, isFilm }) => html`
      <a href="${linkToAll(gallery, { picture: name })}" class="${isFilm ? 'film' : ''}" style="--w: ${width}; --h: ${height}">
        <img src="${small}" alt="${words.picture}" loading="lazy" />${isFilm ? showIcon('play-full') : ''}
      </a>`,
  )
  return showVisit(
    visit,
    html`
      <main class="gallery">
        <div class="panel">
          ${showSign(visit, 'gallery')}
          ${showWords(visit, 'gallery')}
          ${
            pictures.length
              ? html`
                <nav class="tools">
                  <a class="second" href="${linkToAll(gallery, { slideshow: '1' })}">${showIcon('play')}<span>${words.slideshow}</span></a>
                </nav>
                <div class="wall">${wall}</div>`
              : showCord(words.none)
          }
          ${showLinks(visit, 'gallery')}
        </div>
      </main>`,
  )
}

/** Three pictures on a cord, still developing, and what there is to say. */
export function showCord(text: string) {
  const guests = html`<span><i><img src="${addressOf('guests.webp')}" alt="" /></i></span>`
  return html`<section class="soon"><div class="cord">${[guests, guests, guests]}</div><h1>${text}</h1></section>`
}

/** In place of pictures that there aren't, or that nobody may see. */
export const showMessage = (visit: Visit, text: string, options?: { status?: number; refresh?: number }) =>
  showVisit(
    visit,
    html`
      <main class="gallery">
        <div class="panel">${showSign(visit, 'gallery')}${showCord(text)}${showLinks(visit, 'gallery')}</div>
      </main>`,
    options,
  )
