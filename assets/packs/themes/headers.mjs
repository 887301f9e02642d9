// Draws the round buttons of each theme's main header, which have to be PNGs: node assets/packs/themes/headers.mjs
import { mkdirSync, writeFileSync } from 'node:fs'
import { embedded } from '../../lotties/make/pictures.mjs'
import { icons } from './icons.mjs'
import { looks } from './looks.mjs'

const SIDE = 140

for (const [theme, { tile, icon }] of Object.entries(looks)) {
  const folder = new URL(`../assets_us/themes/${encodeURIComponent(theme)}/Header/`, import.meta.url)
  mkdirSync(folder, { recursive: true })
  const pictures = await embedded(
    ['settings', 'gallery', 'liveview_on', 'liveview_off'].map((id) => ({
      id,
      width: SIDE,
      height: SIDE,
      format: 'png',
      art: `<circle cx="70" cy="70" r="70" fill="${tile}"/><g transform="translate(37,37) scale(2.75)">${icons[id](icon)}</g>`,
    })),
  )
  for (const { id, p } of pictures) writeFileSync(new URL(`${id}.png`, folder), Buffer.from(p.split(',')[1], 'base64'))
}
