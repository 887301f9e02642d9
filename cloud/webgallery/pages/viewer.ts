import { html } from '../../html.ts'
import { linkToAll, linkToOne } from '../galleries.ts'
import type { Picture } from '../pictures.ts'
import { showIcon, showVisit, type Visit } from './page.ts'
import { showActions, showPrint } from './print.ts'

/** How many neighbours a page has on each side. Phones ask for more of them in time. */
const REACH = 8

/** A picture of the gallery, between its neighbours. */
export function showPicture(visit: Visit, pictures: readonly Picture[], picture: Picture) {
  const { gallery, words } = visit
  const here = pictures.indexOf(picture)
  const linkTo = ({ name }: Picture) => linkToAll(gallery, { picture: name })
  const showArrow = (className: string, word: string, icon: string, to = picture) => html`
    <a class="tile ${className}" href="${linkTo(to)}" aria-label="${word}" ${to === picture ? html`hidden` : ''}>
      ${showIcon(icon)}
    </a>`
  return showVisit(
    visit,
    html`
      <main class="viewer">
        <a class="tile back" href="${linkToAll(gallery)}" aria-label="${words.all}">${showIcon('x')}</a>
        <div class="reel">
          ${pictures
            .slice(Math.max(0, here - REACH), here + REACH + 1)
            .map((one) => showPrint(visit, one, one === picture ? 'now' : 'near'))}
        </div>
        ${showArrow('prev', words.back, 'chevron-left', pictures[here - 1])}
        ${showArrow('next', words.next, 'chevron-right', pictures[here + 1])}
        ${showActions(visit, {
          saved: linkToAll(gallery, { picture: picture.name, save: '1' }),
          shared: linkToOne(gallery, { file: picture.name }),
        })}
      </main>`,
    { scripts: ['actions.js', 'prints.js', 'viewer.js'] },
  )
}
