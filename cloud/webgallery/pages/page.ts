import { Html, html } from '../../html.ts'
import type { Gallery } from '../galleries.ts'
import { writeFaces } from '../look/fonts.ts'
import { type Network, networks } from '../look/links.ts'
import type { Look, View } from '../look/readLook.ts'
import { addressOf, addressOfStyles } from '../pageFiles.ts'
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
  /** The address of a film that may lie elsewhere than in the storage. */
  source?: string
  /** Of the body. */
  className?: string
  /** The page's own, from the folder of scripts. */
  scripts?: readonly `${string}.js`[]
}

/** A file that the event's operator has uploaded for the gallery. */
const fileAddress = ({ gallery }: Visit, { id, filename }: { id: number | string; filename: string }) =>
  `/webgallery/files/${gallery.id}/${id}/${encodeURIComponent(filename)}`

/** A page of the gallery in the event's look. */
export function showVisit(
  visit: Visit,
  body: Html,
  { status = 200, source, className = '', scripts = [] }: Options = {},
) {
  const { gallery, look, words } = visit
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
        <title>${look.name}</title>
        <link rel="icon" href="${look.favicon ? fileAddress(visit, look.favicon) : 'data:,'}" />
        <link rel="stylesheet" href="${addressOf('style.css')}" />
        <style>${new Html(`${writeFaces(look.fonts)}\n${look.variables}`)}</style>
        ${look.styles ? html`<link rel="stylesheet" href="${addressOfStyles(gallery.id, look.styles)}" />` : ''}
        ${[...scripts, ...(look.links.list.length ? ['links.js'] : [])].map((name) => html`<script type="module" src="${addressOf(name)}"></script>`)}
        <body class="${className}">
          ${showGround(visit)}
          ${body}
        </body>
      </html>`.text,
    {
      status,
      headers: {
        'content-type': 'text/html; charset=utf-8',
        'cache-control': 'no-store',
        'content-security-policy': writePolicy(
          new URL(gallery.storage).origin,
          new URL(source ?? gallery.storage).origin,
        ),
      },
    },
  )
}

/**
 * Only the gallery's own scripts run, whatever stands in names, texts, links and styles. Operators' own styles may bring
 * fonts and pictures from the web. Other websites may show the gallery as a part of theirs.
 */
const writePolicy = (storage: string, films: string) =>
  [
    "default-src 'none'",
    "script-src 'self'",
    "style-src 'self' https: 'unsafe-inline'",
    "font-src 'self' https: data:",
    `img-src 'self' ${storage} https: data: blob:`,
    `media-src 'self' ${storage} ${films} blob:`,
    `connect-src 'self' ${storage}`,
    "form-action 'self'",
    "base-uri 'none'",
  ].join('; ')

function showGround(visit: Visit) {
  const { ground } = visit.look
  if (!ground) return ''
  if ('color' in ground) return html`<div class="ground" style="background: ${ground.color}"></div>`
  const address = fileAddress(visit, ground.file)
  if (ground.isFilm) return html`<video class="ground" src="${address}" autoplay muted loop playsinline></video>`
  return ground.isTiled
    ? html`<div class="ground" style="background-image: url('${address.replaceAll("'", '%27')}')"></div>`
    : html`<img class="ground" src="${address}" alt="" fetchpriority="low" />`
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

/** Whether who invites has a name that would push the pictures from a phone's screen. */
export function hasLongName({ look }: Visit) {
  const sign = look.sign.gallery
  return !!sign && 'text' in sign && sign.text.length > 40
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
  const nameOf = (network: Network) => (network === 'web' ? visit.words.website : networks[network].title)
  const { text, list, isShown } = visit.look.links
  if (!isShown[view] || (!text && !list.length)) return ''
  return html`
    <footer class="links">
      ${text ? html`<p>${text}</p>` : ''}
      ${list.map(
        ({ network, address, icon }) => html`
          <a href="${address}" aria-label="${nameOf(network)}" target="_blank" rel="noopener">
            ${icon ? html`<img src="${fileAddress(visit, icon)}" alt="" />` : showIcon(networks[network].icon)}
          </a>`,
      )}
    </footer>`
}

export const showIcon = (name: string) => html`<i class="icon i-${name}"></i>`
