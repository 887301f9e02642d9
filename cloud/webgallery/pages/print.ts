import { KalvionSessionType } from '../../../src/core/enums.ts'
import { getTypeFromPath } from '../../../src/core/media/mediaNames.ts'
import { html } from '../../html.ts'
import type { Picture } from '../pictures.ts'
import { showIcon, type Visit } from './page.ts'

const loops: readonly string[] = [KalvionSessionType.boomerang, KalvionSessionType.animatedVideoGif]

/**
 * A picture or film as large as it fits. Boomerangs and GIFs run by themselves, silent; other films have something to
 * say, and wait for a tap. A neighbour shows its small picture until it is near.
 */
export function showPrint({ words }: Visit, picture: Picture, place: 'alone' | 'now' | 'near' = 'alone') {
  const { name, source, small, isFilm, width, height } = picture
  const isNear = place === 'near'
  const loop = loops.includes(getTypeFromPath(name))
  const film = () => html`
    <video src="${source}" ${isNear ? html`data-small` : html`poster`}="${small}" playsinline preload="${isNear ? 'none' : 'metadata'}"
      ${loop ? html`loop muted` : ''} ${loop && !isNear ? html`autoplay` : ''}></video>
    <a class="start" href="${source}" aria-label="${words.play}">${showIcon('play-full')}</a>`
  return html`
    <div class="print ${place}" data-name="${name}" style="--w: ${width}; --h: ${height}">
      ${
        isFilm
          ? film()
          : html`<img src="${isNear ? small : source}" data-source="${source}" data-small="${small}" alt="${place === 'alone' ? words.picture : words.photo}" ${isNear ? html`loading="lazy"` : ''} />`
      }
    </div>`
}

/** What guests share opens this picture alone, and nothing else of the event. */
export const showActions = ({ words }: Visit, { saved, shared }: { saved: string; shared: string }) => html`
  <nav class="act">
    <a class="save" href="${saved}">${showIcon('download')}<span>${words.save}</span></a>
    <a class="share" href="${shared}">${showIcon('share')}<span>${words.share}</span></a>
    <p class="note" role="status" data-copied="${words.copied}"></p>
  </nav>`
