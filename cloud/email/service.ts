/*
 * Accepts transmissions over HTTP, stores them in the outbox file and shows the stored messages as
 * pages. A POST is checked in full first and then becomes one record per recipient, in
 * outbox.jsonl under the service's data folder. The list, the JSON route and the page of one
 * message read those same records, so the outbox is the only state that the routes share.
 */
import { join } from 'node:path'
import { openRecords } from '../calls.ts'
import { html, linkify, showPage } from '../html.ts'
import type { Service } from '../service.ts'

/** A message that was accepted. Either `text` or `html` is its content. */
export type Email = {
  id: string
  at: string
  from: { email: string; name?: string }
  to: string
  subject: string
  text: string | null
  html: string | null
}

type Transmission = {
  content?: Pick<Email, 'from' | 'subject'> & { text?: string | null; html?: string | null }
  recipients?: { address?: string | { email: string } }[]
}

export default {
  title: 'E-mail',
  about: 'Takes the e-mails to guests. Its outbox shows them, with their links.',

  open({ data, settings }) {
    const outbox = openRecords<Email>(join(data, 'outbox.jsonl'))

    return {
      'GET /': () => {
        // The copy is needed because reverse works in place and would turn round the list that the
        // outbox gave. Newest first; a time such as 2026-09-12T20:00:00.000Z is cut to 2026-09-12
        // 20:00:00.
        const rows = [...outbox.all()].reverse().map(
          ({ id, at, to, subject }) => html`
            <tr>
              <td><time>${at.slice(0, 19).replace('T', ' ')}</time></td>
              <td>${to}</td>
              <td><a href="messages/${id}">${subject}</a></td>
            </tr>`,
        )
        return showPage('Outbox', rows.length ? html`<table>${rows}</table>` : html`<p>No guest got an e-mail yet.</p>`)
      },

      'GET /messages': () => Response.json(outbox.all()),

      'GET /messages/:id': ({ params }) => {
        const message = outbox.all().find(({ id }) => id === params.id)
        if (!message)
          return showPage('There is no such message', html`<p><a href="../">Outbox</a></p>`, { status: 404 })
        // Named page here, since html is the tag that builds the markup below.
        const { from, to, subject, text, html: page } = message
        return showPage(
          subject,
          html`
            <p>From ${from.name ?? ''} &lt;${from.email}&gt; to ${to}</p>
            ${
              // Someone else's page: it may show itself and open its links, nothing more.
              page
                ? html`<iframe
                    sandbox="allow-popups allow-popups-to-escape-sandbox"
                    srcdoc="<base target='_blank'>${page}"
                    style="width: 100%; height: 70vh; border: 0; background: #fff"
                  ></iframe>`
                : html`<p style="white-space: pre-wrap">${linkify(text ?? '')}</p>`
            }
            <p><a href="../">Outbox</a></p>`,
        )
      },

      'POST /api/v1/transmissions': async ({ request }) => {
        if (request.headers.get('authorization') !== settings.AUTH_SPARKPOST) return refuse('Forbidden.', 403)
        const { content, recipients = [] } = (await request.json()) as Transmission
        // An address comes as plain text or within an object. A missing one stays undefined and
        // fails the test below.
        const addresses = recipients.map(({ address }) => (typeof address === 'object' ? address.email : address))
        if (!content?.from?.email || !content.subject || !(content.text || content.html))
          return refuse('content is incomplete', 422)
        // One bad address refuses the whole transmission before anything is stored, which is why
        // the answer can count 0 rejected.
        if (!addresses.length || !addresses.every((address) => /^\S+@\S+$/.test(address ?? '')))
          return refuse('recipients must be addresses', 422)
        const { from, subject, text = null, html: page = null } = content
        const id = crypto.randomUUID()
        const at = new Date().toISOString()
        // All recipients of a transmission share its id and time.
        for (const to of addresses as string[]) outbox.add({ id, at, from, to, subject, text, html: page })
        return Response.json({
          results: { id, total_rejected_recipients: 0, total_accepted_recipients: addresses.length },
        })
      },
    }
  },
} satisfies Service

const refuse = (message: string, status: number) => Response.json({ errors: [{ message }] }, { status })
