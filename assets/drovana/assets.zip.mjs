// Drawings that the guests' page shares with the booth.
import { readFileSync } from 'node:fs'

const art = {
  'images/ws_img_Logo-landscape.png': 'art/brand/wordmark.png',
  'images/icon.png': 'art/brand/icon-32.png',
  'images/prints.svg': 'scenes/prints.svg',
}

export default () =>
  Object.entries(art).map(([name, file]) => ({
    name: `WebServerSource/${name}`,
    data: readFileSync(new URL(`../${file}`, import.meta.url)),
  }))
