// Draws the background gallery: node assets/packs/backgrounds/draw.mjs [names]
import { savePngs } from '../../art/kit/png.mjs'
import { party } from './party.mjs'
import { places } from './places.mjs'
import { H, W } from './shapes.mjs'

const wanted = process.argv.slice(2)
const drawings = Object.entries({ ...party, ...places })
  .filter(([id]) => !wanted.length || wanted.includes(id))
  .map(([id, draw]) => ({ id, width: W, height: H, art: draw() }))

await savePngs(drawings, new URL('../assets_eu/bggallery/', import.meta.url), 32)
