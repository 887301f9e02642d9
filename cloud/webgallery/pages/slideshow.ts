import { html } from '../../html.ts'
import { linkToAll } from '../galleries.ts'
import { versionOf } from '../pageFiles.ts'
import type { Picture } from '../pictures.ts'
import { showCord } from './message.ts'
import { showIcon, showSign, showVisit, showWords, type Visit } from './page.ts'

/** One picture after the other, for a phone or a large display at the party. Its script brings the others. */
export function showSlideshow(visit: Visit, [first]: readonly Picture[]) {
  const { gallery, look, words } = visit
  return showVisit(
    visit,
    html`
      <main class="show ${look.transition}" data-look="${digest(look)}">
        ${showSign(visit, 'slideshow')}
        <div class="frame">${first ? showPrint(first, words.photo) : showCord(words.none)}</div>
        ${showWords(visit, 'slideshow')}
        <nav class="controls">
          <button class="tile pause" aria-label="${words.pause}" aria-pressed="false">${showIcon('pause')}${showIcon('play')}</button>
          <a class="tile" href="${linkToAll(gallery)}" aria-label="${words.close}">${showIcon('x')}</a>
        </nav>
      </main>`,
    { className: 'night', scripts: ['slideshow.js'] },
  )
}

function showPrint({ source, isFilm, width, height }: Picture, name: string) {
  const shape = `--w: ${width}; --h: ${height}`
  return isFilm
    ? html`<video class="print" src="${source}" style="${shape}" autoplay muted playsinline></video>`
    : html`<img class="print" src="${source}" style="${shape}" alt="${name}" />`
}

/** What a running slide show asks for before each picture. As long as all is as it knows, there is nothing to send. */
export function sendNews({ look }: Visit, pictures: readonly Picture[], known: string) {
  const news = { look: digest(look), pictures: pictures.map(({ source, isFilm }) => ({ source, isFilm })) }
  const version = digest(news)
  return version === known ? new Response(null, { status: 204 }) : Response.json({ ...news, version })
}

const digest = (value: unknown) => versionOf(JSON.stringify(value))
