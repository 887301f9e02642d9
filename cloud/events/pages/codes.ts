// The page from which people load an event: by its code, with a phone or on paper, or by its link.
import { toBuffer, toString as toSvg } from 'qrcode'
import { Html, html, showPage } from '../../html.ts'
import type { Routes } from '../../service.ts'

export type Listed = {
  /** Of its file in examples/. */
  name: string
  title: string
  about: string
  id: string
  /** It stays closed, also when the local services are started again. */
  isClosed?: boolean
  /** People can change them here. */
  hasSettings?: boolean
  /** What its code says, as JSON. */
  code: { event_id: number; key: string; version?: number; env?: string }
}

/** What scanners need around a code, in modules. */
const margin = 4

const drawPicture = ({ code }: Listed) => toBuffer(JSON.stringify(code), { margin, scale: 12 })

/** Says the same as the code. It leads people to this page, and booths only read what it says. */
function writeLink(address: string, { event_id, key, ...more }: Listed['code']) {
  const said = { info: `${event_id}-${key}`, ...more }
  return `${address}/?${new URLSearchParams(Object.entries(said).map(([name, value]) => [name, String(value)]))}`
}

const style = new Html(`
  .events { display: flex; flex-wrap: wrap; gap: 4rem 3rem }
  .events section { width: 22rem; max-width: 100%; break-inside: avoid }
  .events svg { display: block; width: 100% }
  .events h2 { margin: 1rem 0 0; font-size: 1.25rem; font-weight: 600 }
  .events p { margin: 0 }
  .events .link { display: flex; gap: .5rem; margin: .5rem 0 }
  .link * { font: inherit; padding: .35rem .5rem }
  .link input { flex: 1; min-width: 0 }
  @media print { .events .link { display: none } }`)

/** Copies as browsers let every page do, also one without a certificate. Where they don't, the link is left selected. */
const script = new Html(`
  onclick = ({ target }) => {
    const link = target.closest('.link')
    if (!link) return
    link.querySelector('input').select()
    if (document.execCommand('copy')) link.querySelector('button').textContent = 'Copied'
  }`)

async function showCodes(address: string, events: Listed[], closed: Set<string>, more: Html) {
  const sections = events.map(async ({ name, title, about, id, isClosed, hasSettings, code }) => {
    const drawing = await toSvg(JSON.stringify(code), { type: 'svg', margin })
    return html`
      <section>
        <a href="codes/${name}.png" aria-label="${title}">${new Html(drawing)}</a>
        <h2>${title}</h2>
        <p>${about}</p>
        <p class="link">
          <input readonly aria-label="Link of ${title}" value="${writeLink(address, code)}" />
          <button type="button">Copy link</button>
        </p>
        <p>${id}, ${closed.has(id) ? 'closed' : 'open'}</p>
        ${hasSettings ? html`<p><a href="settings/${id}" aria-label="Settings of ${title}">Settings</a></p>` : ''}
        ${closed.has(id) && !isClosed ? html`<form method="post" action="open/${id}"><button>Open it again</button></form>` : ''}
      </section>`
  })
  return showPage(
    'Events',
    html`
      <style>${style}</style>
      <p>Hold a code before the booth, or tap it for a picture that the booth can load.</p>
      <p>Without a camera, copy an event's link, and open it from a terminal: <code>npm start -- 'LINK'</code></p>
      <div class="events">${await Promise.all(sections)}</div>
      ${more}
      <script>${script}</script>`,
  )
}

/** `closed` holds the ids of closed events, `showMore` what stands below the codes. */
export const createCodePages = (
  address: string,
  listed: Listed[],
  closed: Set<string>,
  showMore: () => Html,
): Routes => ({
  'GET /': () => showCodes(address, listed, closed, showMore()),
  /** For tests: what each code says, by the event's name. */
  'GET /codes': () => Response.json(Object.fromEntries(listed.map(({ name, code }) => [name, JSON.stringify(code)]))),
  'GET /codes/:picture': async ({ params }) => {
    const event = listed.find(({ name }) => `${name}.png` === params.picture)
    return event
      ? new Response(new Uint8Array(await drawPicture(event)), { headers: { 'content-type': 'image/png' } })
      : new Response(null, { status: 404 })
  },
  'POST /open/:id': ({ params: { id = '' } }) => {
    if (!listed.find((event) => event.id === id)?.isClosed) closed.delete(id)
    return new Response(null, { status: 303, headers: { location: '../' } })
  },
})
