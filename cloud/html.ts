/** A piece of a page whose texts are escaped. */
export class Html {
  constructor(readonly text: string) {}
}

type Part = string | number | Html | Part[]

/** Escapes each value, except pieces made by `html` itself. */
export const html = (texts: TemplateStringsArray, ...parts: Part[]) =>
  new Html(texts.map((text, position) => text + write(parts[position] ?? '')).join(''))

function write(part: Part): string {
  if (part instanceof Html) return part.text
  if (Array.isArray(part)) return part.map(write).join('')
  return String(part).replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`)
}

/** A text whose web addresses can be clicked. */
export const linkify = (text: string) =>
  html`${text.split(/(https?:\/\/[^\s<>"]+)/).map((part, position) => (position % 2 ? html`<a href="${part}">${part}</a>` : part))}`

const style = `
  :root { color-scheme: light dark; font: 16px/1.5 Inter, system-ui, sans-serif }
  body { max-width: 60rem; margin: 3rem auto; padding: 0 1.5rem }
  h1 { font-size: 1.75rem; font-weight: 600 }
  a { color: light-dark(#591fe2, #b9a5ff) }
  table { width: 100%; border-collapse: collapse }
  td { padding: .75rem 1.5rem .75rem 0; border-top: 1px solid light-dark(#d8d8dc, #3a3d52); vertical-align: top }
  pre { margin: 0; white-space: pre-wrap; overflow-wrap: anywhere; font-size: .8rem }
  img, video { max-width: 100% }`

/** A whole page in the look of the local services. */
export const showPage = (title: string, body: Html, { language = 'en', status = 200 } = {}) =>
  new Response(
    html`<!doctype html>
      <html lang="${language}">
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>${title}</title>
        <style>${new Html(style)}</style>
        <h1>${title}</h1>
        ${body}
      </html>`.text,
    { status, headers: { 'content-type': 'text/html; charset=utf-8' } },
  )
