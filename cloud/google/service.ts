/*
 * Joins the sign-in and the drive into one service, with pages for people and the interface for
 * booths. A booth fetches a code, somebody allows or refuses it on the device page, and the booth
 * then trades it for a token, which the drive's routes ask for. The start page lists what has
 * arrived and sets the space.
 */
import { getMediaType } from '../../src/core/media/fileTypes.ts'
import { listArrived } from '../arrived.ts'
import { html, showPage } from '../html.ts'
import { sendPart } from '../sendPart.ts'
import type { Service } from '../service.ts'
import { guard, openDrive, refuse } from './drive.ts'
import { openSignIn } from './signIn.ts'

const MB = 1024 ** 2

export default {
  title: 'Google Drive',
  about: "Keeps what the booth uploads to its operator's Google Drive. The operator signs in with a short code.",

  open({ data, address, settings }) {
    const signIn = openSignIn(data, address, settings)
    const drive = openDrive(data, address)

    return {
      'GET /': () => {
        // In bytes, while the form shows and takes megabytes. No limit gives an empty field, which
        // the form sends back as no limit again.
        const limit = drive.limit()
        return showPage(
          'Google Drive',
          html`
            <p><a href="device">Enter the code that a booth shows</a></p>
            ${listArrived(drive.arrived())}
            <h2>Space</h2>
            <form method="post" action="space">
              <label>Megabytes, or nothing for no limit
                <input name="limit" type="number" min="0" step="any" value="${limit === undefined ? '' : limit / MB}" />
              </label>
              <button>Change</button>
            </form>`,
        )
      },
      /** From the page's form, and for tests. */
      'POST /space': async ({ request }) => {
        const limit = String((await request.formData()).get('limit') ?? '')
        // The text is tested, not the number: "0" is a real limit of no bytes, and only an empty
        // field lifts the limit. "1.5" becomes 1572864 bytes.
        drive.limitSpace(limit ? Number(limit) * MB : undefined)
        // Status 303 makes the browser fetch the start page with GET, so loading it again doesn't
        // send the form twice. The relative address also holds when the service lies under a path.
        return new Response(null, { status: 303, headers: { location: './' } })
      },
      'GET /seen/:id': async ({ request, params: { id = '' } }) => {
        // The type follows from the file's name, not from the one that its uploader stated.
        const type = getMediaType(drive.find(id)?.name ?? '') || 'application/octet-stream'
        const file = await sendPart(drive.pathOf(id), request.headers.get('range'), { 'content-type': type })
        return file ?? refuse(404, 'notFound', 'File not found.')
      },

      /** What operators see on their phone. */
      'GET /device': () => askForCode('Enter the code that your device shows.'),
      'POST /device': async ({ request }) => {
        const form = await request.formData()
        // Only the exact word allows; a missing or different value refuses.
        const decision = form.get('decision') === 'allow' ? 'allow' : 'refuse'
        // This just records the decision. The booth learns of it when it next asks for its token.
        // A code that has expired or was already decided counts as unknown, and the form comes
        // back.
        if (!signIn.decide(String(form.get('code') ?? ''), decision))
          return askForCode('No device waits with this code. Please look at it again.')
        const end = decision === 'allow' ? 'Your device is connected.' : 'Your device gets no access.'
        return showPage('Google Drive', html`<p>${end}</p>`)
      },

      ...signIn.routes,
      ...guard(drive.routes, signIn.isAllowed),
    }
  },
} satisfies Service

/**
 * The form has no action, so it posts to the address that it was loaded from, also when it is
 * shown again after a wrong code.
 */
const askForCode = (text: string) =>
  showPage(
    'Connect a device',
    html`
      <p>${text}</p>
      <form method="post">
        <p><label>Code <input name="code" autocapitalize="characters" autocomplete="off" autofocus required /></label></p>
        <p>Kalvion wants to see, edit, create and delete only the files that you use with it.</p>
        <button name="decision" value="allow">Allow</button>
        <button name="decision" value="refuse">Refuse</button>
      </form>`,
  )
