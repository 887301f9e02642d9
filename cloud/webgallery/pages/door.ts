import { html } from '../../html.ts'
import { addressOf } from '../pageFiles.ts'
import { showIcon, showSign, showVisit, type Visit } from './page.ts'

/** Asks for the event's passcode, and says what was wrong with the last one. */
export function showDoor(visit: Visit, ticket: string, { status = 200, message = '' } = {}) {
  const { words } = visit
  const guests = html`<span><i><img src="${addressOf('guests.webp')}" alt="" /></i></span>`
  return showVisit(
    visit,
    html`
      <main class="door">
        <form class="panel" method="post" data-away="${words.later}">
          ${showSign(visit, 'gallery')}
          <label class="code">
            <span class="stack">${guests}${guests}<span></span>${showIcon('lock')}</span>
            <h1>${words.passcode}</h1>
            <span class="slots">
              <i class="here"></i><i></i><i></i><i></i><i></i>
              <input name="passcode" inputmode="numeric" pattern="[0-9]{5}" maxlength="5" autocomplete="one-time-code" required autofocus />
            </span>
          </label>
          <p class="message" role="alert">${message}</p>
          <button class="second">${words.open}</button>
          <input type="hidden" name="ticket" value="${ticket}" />
        </form>
      </main>`,
    { status, scripts: ['door.js'] },
  )
}
