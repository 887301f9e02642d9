/*
 * Turns a long web address into a short code and redirects from that code. Both POST addresses
 * share one handler, which puts the pair into the records in the service's own folder. The list
 * page and the redirect read those same records, so nothing else has to be kept in step.
 */
import { randomBytes } from 'node:crypto'
import { join } from 'node:path'
import { openRecords } from '../calls.ts'
import { html, showPage } from '../html.ts'
import type { Call, Service } from '../service.ts'

export default {
  title: 'Short links',
  about: 'Makes short links for messages, and leads from them to the long ones.',

  open({ data, address }) {
    const links = openRecords<{ code: string; url: string }>(join(data, 'links.jsonl'))

    const shorten = async ({ request }: Call) => {
      const url = String((await request.formData()).get('url') ?? '')
      // A missing field becomes an empty string and is refused here as well. The scheme must be
      // lower case at the very start.
      if (!/^https?:\/\//.test(url)) return Response.json({ message: 'This is no web address.' }, { status: 400 })
      // Guests' pictures are behind them: nobody should find one by trying.
      const code = randomBytes(8).toString('base64url')
      // Eight bytes make eleven characters out of letters, digits, "-" and "_", so the code needs
      // no escaping in a path or a link.
      links.add({ code, url })
      return Response.json({ shortUrl: `${address}/${code}` })
    }

    return {
      'GET /': () => {
        // The copy matters: reverse() works in place and would turn the records themselves around.
        const rows = [...links.all()]
          .reverse()
          .map(({ code, url }) => html`<tr><td><a href="${code}">${code}</a></td><td>${url}</td></tr>`)
        return showPage('Short links', html`<table>${rows}</table>`)
      },
      'POST /short': shorten,
      'POST /test/short': shorten,
      'GET /:code': ({ params }) => {
        const link = links.all().find(({ code }) => code === params.code)
        return link
          ? new Response(null, { status: 302, headers: { location: link.url } })
          : showPage('This link leads nowhere', html`<p>Perhaps a letter is missing.</p>`, { status: 404 })
      },
    }
  },
} satisfies Service
