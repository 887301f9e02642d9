import { html, showPage } from '../html.ts'
import type { Service } from '../service.ts'

/** An error of the booth. Nothing in it tells of a guest. */
type Report = {
  name: string
  message: string
  /** The places in the code, the one that failed first. */
  stack: string
  /** How often it has come since the booth was started. */
  times: number
  version: string
  /** The screen, and the names of those before it. */
  route?: string
  before?: string
}

export default {
  title: 'Errors',
  about: 'What went wrong in the booth, for those who mend it.',

  open: ({ sent }) => ({
    'GET /': () => {
      const reports = sent().filter(({ path, status }) => path === '/reports' && status === 204)
      const rows = [...reports].reverse().map(({ at, body }) => {
        const { name, message, stack, times, version, route, before } = body as Report
        return html`
          <tr>
            <td><time>${at.slice(0, 19).replace('T', ' ')}</time><br />${version}</td>
            <td>
              <b>${name}</b>: ${message}${times > 1 ? html` <b>(${times} times)</b>` : ''}
              ${route ? html`<br />On ${route}${before ? `, after ${before}` : ''}` : ''}
              <pre>${stack}</pre>
            </td>
          </tr>`
      })
      return showPage('Errors', rows.length ? html`<table>${rows}</table>` : html`<p>Nothing went wrong yet.</p>`)
    },

    'POST /reports': async ({ request }) => {
      const { name, message, stack } = (await request.json().catch(() => ({}))) as Partial<Report>
      const isReport = [name, message, stack].every((text) => typeof text === 'string')
      return new Response(null, { status: isReport ? 204 : 400 })
    },
  }),
} satisfies Service
