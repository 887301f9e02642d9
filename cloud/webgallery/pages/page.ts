import { Html, html } from '../../html.ts'
import { addressOf } from '../files.ts'
import type { Gallery } from '../galleries.ts'
import type { Look, View } from '../look/readLook.ts'
import type { Words } from '../words.ts'

/** Who looks at which gallery. */
export type Visit = {
  gallery: Gallery
  look: Look
  words: Words
  /** Guests may see more than their own file. */
  isOpen: boolean
}

type Options = {
  status?: number
  /** Seconds after which the page looks again. */
  refresh?: number
  /** Of the body. */
  className?: string
  /** The page's own, from the folder of scripts. */
  scripts?: readonly `${string}.js`[]
}

/** A file that the event's operator has uploaded for the gallery. */
export const fileAddress = ({ gallery }: Visit, { id, filename }: { id: number | string; filename: string }) =>
  `/webgallery/files/${gallery.id}/${id}/${encodeURIComponent(filename)}`

/** A page of the gallery in the event's look. */
export function showVisit(
  visit: Visit,
  body: Html,
  { status = 200, refresh, className = '', scripts = [] }: Options = {},
) {
  const { look, words } = visit
  const classes = [
    look.ground ? 'grounded' : '',
    look.isPlain ? 'plain' : '',
    { text_icon: '', text: 'text', icon: 'icon-only' }[look.buttons] ?? '',
  ]
  return new Response(
    html`<!doctype html>
      <html lang="${words.language}" class="${classes.join(' ')}">
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        ${refresh ? html`<meta http-equiv="refresh" content="${refresh}" />` : ''}
        <title>${look.name}</title>
        ${look.favicon ? html`<link rel="icon" href="${fileAddress(visit, look.favicon)}" />` : ''}
        <link rel="stylesheet" href="${addressOf('style.css')}" />
        <style>${new Html(look.variables)}</style>
        ${scripts.map((name) => html`<script type="module" src="${addressOf(name)}"></script>`)}
        <body class="${className}">
          ${showGround(visit)}
          ${body}
        </body>
      </html>`.text,
    { status, headers: { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-store' } },
  )
}

function showGround(visit: Visit) {
  const { ground } = visit.look
  if (!ground) return ''
  return 'file' in ground
    ? html`<img class="ground" src="${fileAddress(visit, ground.file)}" alt="" />`
    : html`<div class="ground" style="background: ${ground.color}"></div>`
}

/** Who invites. */
export function showSign(visit: Visit, view: View) {
  const sign = visit.look.sign[view]
  if (!sign) return ''
  return html`
    <header class="sign">
      ${'logo' in sign ? html`<img src="${fileAddress(visit, sign.logo)}" alt="${visit.look.name}" />` : html`<b>${sign.text}</b>`}
    </header>`
}

export function showWords({ look }: Visit, view: View) {
  const { header, subHeader } = look.words[view]
  if (!header && !subHeader) return ''
  return html`
    <div class="words">
      ${header ? html`<h1>${header}</h1>` : ''}
      ${subHeader ? html`<p>${subHeader}</p>` : ''}
    </div>`
}

export function showLinks(visit: Visit, view: View) {
  const { text, list, isShown } = visit.look.links
  if (!isShown[view] || (!text && !list.length)) return ''
  return html`
    <footer class="links">
      ${text ? html`<p>${text}</p>` : ''}
      ${list.map(
        ({ name, address, icon }) => html`
          <a href="${address}" aria-label="${name}" target="_blank" rel="noopener">
            ${icon ? html`<img src="${fileAddress(visit, icon)}" alt="" />` : html`<i class="icon i-${name}"></i>`}
          </a>`,
      )}
    </footer>`
}

export const showIcon = (name: string) => html`<i class="icon i-${name}"></i>`
