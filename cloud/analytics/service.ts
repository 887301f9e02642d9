import { html, showPage } from '../html.ts'
import type { Call, Routes, Service } from '../service.ts'

type Report = { name: string; parameters: Record<string, string | number> }

export default {
  title: 'Usage reports',
  about: 'What the booth reports of its use, to the analytics and to the attribution service.',

  open({ settings, sent }): Routes {
    const credential = `Basic ${Buffer.from(`${settings.API_SINGULAR_KEY}:${settings.API_SINGULAR_SECRET}`).toString('base64')}`
    return {
      'POST /events': accept,
      'POST /attribution': (call) =>
        call.request.headers.get('authorization') === credential ? accept(call) : new Response(null, { status: 401 }),

      'GET /': () => {
        const counts = new Map<string, number>()
        for (const { path, status, body } of sent()) {
          if (path !== '/events' || status !== 204) continue
          const { name } = body as Report
          counts.set(name, (counts.get(name) ?? 0) + 1)
        }
        const rows = [...counts].map(([name, count]) => html`<tr><td>${name}</td><td>${count}</td></tr>`)
        return showPage('Usage reports', html`<table>${rows}</table>`)
      },
    }
  },
} satisfies Service

async function accept({ request }: Call) {
  const { name, parameters } = (await request.json().catch(() => ({}))) as Partial<Report>
  return new Response(null, { status: typeof name === 'string' && typeof parameters === 'object' ? 204 : 400 })
}
