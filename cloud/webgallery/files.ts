// What the gallery's pages consist of besides their HTML.
import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { assetFolder } from '../../host/paths.ts'
import base from './style/base.css?raw'
import door from './style/door.css?raw'
import icons from './style/icons.css?raw'
import single from './style/single.css?raw'
import slideshow from './style/slideshow.css?raw'
import viewer from './style/viewer.css?raw'
import wall from './style/wall.css?raw'

/** What phones do by themselves. Without them all pages still work as links. */
const scripts = import.meta.glob<string>('./scripts/*.js', { query: '?raw', eager: true, import: 'default' })

type File = { type: string; content: string | Uint8Array<ArrayBuffer> }

const files: Record<string, File> = {
  'style.css': { type: 'text/css', content: [base, icons, wall, single, viewer, slideshow, door].join('\n') },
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

/** Phones keep a file for good. A changed one has another address. */
export const addressOf = (name: string) =>
  `/webgallery/page/${name}?${createHash('md5')
    .update(files[name]?.content ?? '')
    .digest('hex')
    .slice(0, 8)}`

export function sendFile(name = '') {
  const file = Object.hasOwn(files, name) ? files[name] : undefined
  return file ? new Response(file.content, { headers: keep(file.type) }) : new Response(null, { status: 404 })
}

export const keep = (type: string) => ({
  'content-type': type,
  'cache-control': 'public, max-age=31536000, immutable',
  'x-content-type-options': 'nosniff',
})
