// Draws the background gallery: node assets/packs/backgrounds/draw.mjs [names]
import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import { embedded } from '../../lotties/make/pictures.mjs'
import { party } from './party.mjs'
import { places } from './places.mjs'
import { H, W } from './shapes.mjs'

const wanted = process.argv.slice(2)
const drawings = Object.entries({ ...party, ...places })
  .filter(([id]) => !wanted.length || wanted.includes(id))
  .map(([id, draw]) => ({ id, width: W, height: H, format: 'png', art: draw() }))

for (const { id, p } of await embedded(drawings)) {
  const input = Buffer.from(p.split(',')[1], 'base64')
  const small = execFileSync('pngquant', ['--nofs', '--strip', '--speed', '1', '32', '-'], {
    input,
    maxBuffer: 2 ** 26,
  })
  writeFileSync(new URL(`../assets_eu/bggallery/${id}.png`, import.meta.url), small)
}
