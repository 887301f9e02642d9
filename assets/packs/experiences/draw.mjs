// Draws what experiences and games keep in the pack, their pictures and films: node assets/packs/experiences/draw.mjs [TITLE]
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { film } from '../../art/kit/film.mjs'
import { savePngs } from '../../art/kit/png.mjs'
import { games } from './games.mjs'
import { experiences } from './table.mjs'

const [wanted] = process.argv.slice(2)
const pack = new URL('../assets_us/experiencebooth/', import.meta.url)
const entries = Object.entries({ experiences, games }).flatMap(([kind, list]) =>
  list.map((entry) => ({ kind, ...entry })),
)

for (const { kind, title, pictures, films = {} } of entries) {
  if (wanted && wanted !== title) continue
  const folder = new URL(`${kind}/${title}/`, pack)
  const drawings = Object.entries(pictures).map(([name, picture]) => {
    const art = picture()
    // The size comes from the art itself, so each picture must write width and height side by side
    // as whole numbers. Without such a pair exec gives null and the run stops here. The first pair
    // in the text counts, so the outermost element has to come first.
    const [, width, height] = /width="(\d+)" height="(\d+)"/.exec(art).map(Number)
    // A name may hold folders of its own, as scenes/choices_background.png does, so the folder is
    // worked out from the full path.
    mkdirSync(new URL('.', new URL(name, folder)), { recursive: true })
    return { id: name.replace(/\.png$/, ''), width, height, art }
  })
  await savePngs(drawings, folder, 64)
  for (const [name, { draw, ...options }] of Object.entries(films)) {
    await film(fileURLToPath(new URL(name, folder)), draw, options)
  }
}
