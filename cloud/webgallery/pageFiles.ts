// What the gallery's pages consist of besides their HTML.
import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import tokens from '../../src/ui/look/tokens.css?raw'
import { readFont, writeFaces } from './look/fonts.ts'
import base from './style/base.css?raw'
import door from './style/door.css?raw'
import icons from './style/icons.css?raw'
import message from './style/message.css?raw'
import print from './style/print.css?raw'
import single from './style/single.css?raw'
import slideshow from './style/slideshow.css?raw'
import viewer from './style/viewer.css?raw'
import wall from './style/wall.css?raw'

/** What phones do by themselves. Without them all pages still work as links. */
const scripts = import.meta.glob<string>('./scripts/*.js', { query: '?raw', eager: true, import: 'default' })

type File = { type: string; content: string | Uint8Array<ArrayBuffer> }

const files: Record<string, File> = {
  'style.css': {
    type: 'text/css',
    content: [writeFaces(['Inter']), tokens, base, icons, print, message, wall, single, viewer, slideshow, door].join(
      '\n',
    ),
  },
  ...Object.fromEntries(
    Object.entries(scripts).map(([path, content]) => [
      path.replace('./scripts/', ''),
      { type: 'text/javascript', content },
    ]),
  ),
  'guests.webp': {
    type: 'image/webp',
    content: new Uint8Array(readFileSync(join(assetFolder, 'webGallery/guests.webp'))),
  },
}

/** Another content has another version. */
export const versionOf = (content: File['content']) => createHash('md5').update(content).digest('hex').slice(0, 16)

const versions = new Map(Object.entries(files).map(([name, { content }]) => [name, versionOf(content)]))

/** Phones keep a file for good. A changed one has another address. */
export const addressOf = (name: string) => `/webgallery/page/${name}?${versions.get(name)}`

export function sendFile(name = '') {
  const font = readFont(name)
  const file = Object.hasOwn(files, name) ? files[name] : font && { type: 'font/woff2', content: font }
  return file ? new Response(file.content, { headers: keep(file.type) }) : new Response(null, { status: 404 })
}

/** An operator's own style sheet is a file: inside a page, "</style>" in a comment would end it. */
export const addressOfStyles = (event: number, styles: string) => `/webgallery/styles/${event}/${versionOf(styles)}.css`

/** It can have changed since the page was written. Then no phone may keep it under the old address. */
export function sendStyles(styles = '', version = '') {
  const headers = keep('text/css; charset=utf-8')
  if (version !== `${versionOf(styles)}.css`) headers['cache-control'] = 'no-store'
  return new Response(styles, { headers })
}

export const keep = (type: string) => ({
  'content-type': type,
  'cache-control': 'public, max-age=31536000, immutable',
  'x-content-type-options': 'nosniff',
})
