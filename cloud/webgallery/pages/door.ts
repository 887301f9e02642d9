import { html } from '../../html.ts'
import { addressOf } from '../files.ts'
import { showIcon, showSign, showVisit, type Visit } from './page.ts'

/** Asks for the event's passcode. */
export function showDoor(visit: Visit, isWrong: boolean) {
  const { words } = visit
  const guests = html`<span><i><img src="${addressOf('guests.webp')}" alt="" /></i></span>`
  return showVisit(
    visit,
    html`
      <main class="door">
        <form class="panel" method="post">
          ${showSign(visit, 'gallery')}
          <label class="code">
            <span class="stack">${guests}${guests}<span></span>${showIcon('lock')}</span>
            <h1>${words.passcode}</h1>
            <input name="passcode" inputmode="numeric" autocomplete="one-time-code" maxlength="5" autofocus />
            ${isWrong ? html`<p class="message" role="alert">${words.wrongPasscode}</p>` : ''}
          </label>
        </form>
      </main>`,
    { status: isWrong ? 403 : 200 },
  )
}
