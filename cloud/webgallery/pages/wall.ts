import { html } from '../../html.ts'
import { linkToAll } from '../galleries.ts'
import { versionOf } from '../pageFiles.ts'
import type { Picture } from '../pictures.ts'
import { looksAgain, showCord } from './message.ts'
import { hasLongName, showIcon, showLinks, showSign, showVisit, showWords, type Visit } from './page.ts'

/** So many pictures come at once. Phones ask for the next ones before their guest reaches the end. */
const PORTION = 60

/** All pictures of the event. */
export function showWall(visit: Visit, pictures: readonly Picture[], request: Request) {
  const { gallery, words } = visit
  const query = new URL(request.url).searchParams
  const find = (wanted: string | null) => pictures.findIndex(({ name }) => name === wanted)
  const start = find(query.get('after')) + 1
  // Who comes back from a picture gets all up to it.
  const end = Math.max(start, find(query.get('at'))) + PORTION
  const shown = pictures.slice(start, end)
  const last = end < pictures.length && shown.at(-1)
  const answer = showVisit(
    visit,
    html`
      <main class="gallery ${hasLongName(visit) ? 'long' : ''}">
        <div class="panel">
          ${showSign(visit, 'gallery')}
          ${showWords(visit, 'gallery')}
          ${
            shown.length
              ? html`
                <nav class="tools">
                  <a class="second" href="${linkToAll(gallery, { slideshow: '1' })}">${showIcon('play')}<span>${words.slideshow}</span></a>
                </nav>
                <div class="wall" style="--cells: ${shown.length + shown.filter(isLying).length}">${shown.map((picture, position) => showTile(visit, picture, position))}</div>
                ${last ? html`<a class="further" href="${linkToAll(gallery, { after: last.name })}">${words.more}</a>` : ''}`
              : html`${showCord(words.none)}${looksAgain}`
          }
          ${showLinks(visit, 'gallery')}
        </div>
      </main>`,
    { scripts: ['wall.js'] },
  )
  return sendChange(answer, request)
}

const isLying = ({ width, height }: Pick<Picture, 'width' | 'height'>) => width > 1.2 * height

function showTile({ gallery, words }: Visit, { name, small, isFilm, width, height }: Picture, position: number) {
  const shape = isLying({ width, height }) ? 'lying' : height > 2.2 * width ? 'strip' : ''
  return html`
    <a id="${name}" href="${linkToAll(gallery, { picture: name })}" class="${shape} ${isFilm ? 'film' : ''}" style="--w: ${width}; --h: ${height}">
      <img src="${small}" alt="${isFilm ? words.film : words.photo}" loading="${position < 8 ? 'eager' : 'lazy'}" decoding="async" />
      ${isFilm ? showIcon('play-full') : ''}
    </a>`
}

/** Phones look again every few seconds. They get the page only when it has changed. */
async function sendChange(answer: Response, request: Request) {
  const text = await answer.text()
  const tag = `"${versionOf(text)}"`
  const { status, headers } = answer
  headers.set('etag', tag)
  headers.set('cache-control', 'private, no-cache')
  // What compresses answers on their way marks the tag as a weak one.
  if (request.headers.get('if-none-match')?.includes(tag)) return new Response(null, { status: 304, headers })
  return new Response(text, { status, headers })
}
