/*
 * Stands in for a message service's HTTP interface, with the records of the outbox as the only
 * place a message goes. A posted form passes a row of checks, and the first one that fails decides
 * the numbered error. What passes them all is stored with its final text, so the page and the JSON
 * list show a message as its reader would see it.
 */
import { join } from 'node:path'
import { openRecords } from '../calls.ts'
import { html, linkify, showPage } from '../html.ts'
import type { Service } from '../service.ts'

/** A message that was accepted. */
type Message = { sid: string; at: string; from: string; to: string; text: string }

export default {
  title: 'SMS and WhatsApp',
  about: 'Takes the messages to guests’ phones, and shows them with their links.',

  open({ data, settings }) {
    const outbox = openRecords<Message>(join(data, 'outbox.jsonl'))
    // The part before the first colon names the account in the path, while the whole setting makes
    // the Basic credential: "AC1:key" gives the account "AC1".
    const [account] = settings.AUTH_TWILIO.split(':')
    const credential = `Basic ${Buffer.from(settings.AUTH_TWILIO).toString('base64')}`
    /** What the approved WhatsApp templates say. */
    const templates = new Map([
      [settings.TWILIO_CONTENTSID_EN, 'Thank you for visiting our photo booth! Here is your picture: {{1}}'],
      [settings.TWILIO_CONTENTSID_ES, '¡Gracias por visitar nuestro fotomatón! Aquí está tu foto: {{1}}'],
      [settings.TWILIO_CONTENTSID_BR, 'Obrigado por visitar a nossa cabine de fotos! Aqui está a sua foto: {{1}}'],
    ])

    return {
      'GET /': () => {
        // Copied before reversing, so that GET /messages keeps its order. The times are cut to
        // whole seconds and stay in UTC.
        const rows = [...outbox.all()].reverse().map(
          ({ at, from, to, text }) => html`
            <tr>
              <td><time>${at.slice(0, 19).replace('T', ' ')}</time></td>
              <td>${from} to ${to}<br /><span style="white-space: pre-wrap">${linkify(text)}</span></td>
            </tr>`,
        )
        return showPage(
          'Messages',
          rows.length ? html`<table>${rows}</table>` : html`<p>No phone got a message yet.</p>`,
        )
      },

      'GET /messages': () => Response.json(outbox.all()),

      'POST /2010-04-01/Accounts/:account/Messages.json': async ({ request, params }) => {
        // The header is compared as one string, so "basic" in lower case is refused too.
        if (params.account !== account || request.headers.get('authorization') !== credential)
          return refuse(20003, 'Authenticate', 401)
        const form = await request.formData()
        const read = (name: string) => String(form.get(name) ?? '')
        const [to, from] = [read('To'), read('From')]
        // Five to fifteen digits after a plus: "+34600" and "whatsapp:+34600" pass, but a number
        // with spaces or without the plus doesn't.
        if (!/^(whatsapp:)?\+\d{5,15}$/.test(to)) return refuse(21211, `Invalid 'To' Phone Number: ${to}`)
        if (!from) return refuse(21603, "A 'From' phone number is required.")
        // An unknown or missing id gives undefined. That is an error for WhatsApp only; a plain
        // phone number falls back to the body.
        const template = templates.get(read('ContentSid'))
        if (to.startsWith('whatsapp:') && !template) return refuse(21655, 'The ContentSid is invalid')
        const variables = JSON.parse(read('ContentVariables') || '{}') as Record<string, string>
        // With {"1":"abc"} the mark {{1}} becomes "abc", and a mark without a variable becomes
        // empty. When a template is found, the body of the form isn't looked at.
        const text = template?.replace(/{{(\d+)}}/g, (_, name) => variables[name] ?? '') ?? read('Body')
        if (!text) return refuse(21602, 'Message body is required.')
        // "SM" and the 32 hex digits of a UUID without its dashes make 34 characters.
        const message = {
          sid: `SM${crypto.randomUUID().replaceAll('-', '')}`,
          at: new Date().toISOString(),
          from,
          to,
          text,
        }
        outbox.add(message)
        return Response.json({ sid: message.sid, status: 'queued' }, { status: 201 })
      },
    }
  },
} satisfies Service

/**
 * The status goes out twice, in the JSON and as the real HTTP status. The code is a number of its
 * own.
 */
const refuse = (code: number, message: string, status = 400) => Response.json({ code, message, status }, { status })
