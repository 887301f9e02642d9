import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import { embedded } from '../../lotties/make/pictures.mjs'

/**
 * Writes drawings as PNGs with few colours.
 * @param drawings `{ id, width, height, art }` each, where `art` is SVG and `id` becomes the file's name
 */
export async function savePngs(drawings, folder, colours) {
  for (const { id, p } of await embedded(drawings.map((drawing) => ({ ...drawing, format: 'png' })))) {
    const input = Buffer.from(p.split(',')[1], 'base64')
    const small = execFileSync('pngquant', ['--nofs', '--strip', '--speed', '1', `${colours}`, '-'], {
      input,
      maxBuffer: 2 ** 26,
    })
    writeFileSync(new URL(`${id}.png`, folder), small)
  }
}
