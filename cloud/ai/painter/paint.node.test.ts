import { execFile } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'
import { type LookName, looks } from './looks.ts'
import { paint, type Size, type Wish } from './paint.ts'
import { findScene, sceneNames } from './scenes.ts'

const asset = (name: string) => readFileSync(`assets/${name}`)
const photo = asset('art/guests/couple.png')
const upright = { width: 400, height: 512 }
const lying = { width: 512, height: 400 }

/** As it is in a PPM file: its size in words, then its colours. */
async function readPixels(picture: Uint8Array, filter = 'null') {
  const args = ['-v', 'error', '-i', '-', '-vf', filter, '-frames:v', '1', '-f', 'image2pipe', '-c:v', 'ppm', '-']
  const run = promisify(execFile)('ffmpeg', args, { encoding: 'buffer', maxBuffer: 10_000_000 })
  run.child.stdin?.on('error', () => {}).end(picture)
  return (await run).stdout
}
const header = ({ width, height }: Size) => `P6\n${width} ${height}\n255\n`

/** The photo as it would be without a painter. */
const plain = new Map<Size, Promise<Buffer>>()
function fitPhoto(size: Size) {
  const known = plain.get(size)
  const fit = `format=rgb24,scale=${size.width}:${size.height}:force_original_aspect_ratio=increase,crop=${size.width}:${size.height}`
  const fitted = known ?? readPixels(photo, fit)
  plain.set(size, fitted)
  return fitted
}

const clothes = asset('art/ai/Blue suit.png')
const wishes: [string, Wish, Size][] = [
  ...sceneNames.map((scene, index): [string, Wish, Size] => [scene, { scene }, index % 2 ? upright : lying]),
  ...Object.keys(looks).map((look): [string, Wish, Size] => [look, { look: look as LookName }, upright]),
  ['clothes', { clothes }, lying],
  ['background', { background: asset('art/ai/Beach at sunset.png') }, upright],
  [
    'masked background',
    { background: asset('art/ai/Arch of roses.png'), mask: asset('art/ai/Arch of roses mask.png') },
    upright,
  ],
  ['company', { company: [clothes, clothes] }, lying],
  ['target', { target: clothes }, upright],
  ['any words', { world: 'Somewhere' }, { width: 333, height: 333 }],
]

test.concurrent.each(wishes)('guests get their picture: %s', async (_, wish, size) => {
  const pixels = await readPixels((await paint(wish, size, photo)) as Uint8Array)
  expect(pixels.toString('latin1')).toMatch(header(size))
  const others = await fitPhoto(size)
  const difference = pixels.reduce((sum, value, index) => sum + Math.abs(value - (others[index] ?? 0)), 0)
  expect(difference / pixels.length).toBeGreaterThan(12)
})

test.each([
  ['A PIRATE at the beach', 'pirate'],
  ['On the moon, with an elf', 'elf'],
  ['Ein Strand', 'beach'],
  ['Married in a season of ghosts', 'witch'],
  ['', undefined],
])('words name a scene: %j', (words, scene) => {
  expect(findScene(words)?.name).toBe(scene)
})

test('what booths send along is in the picture, a JPEG too', async () => {
  const target = (await paint({ world: 'A king' }, upright)) as Uint8Array
  const [corner] = (await readPixels((await paint({ target }, upright, photo)) as Uint8Array, 'crop=1:1:0:0')).slice(-3)
  // The curtain is red.
  expect(corner).toBeGreaterThan(150)
})

test.concurrent.each([
  ['ANA & "BO" 🎉', 'Dark Blue'],
  ['</text><rect/>', '"/><image href="x"'],
  ["Жanna's 👰🏽\u0000\uD800", 'url(#a)'],
  ['', ''],
])('a toy box bears any text: %j, %j', async (title, color) => {
  const picture = await paint({ box: { title, color } }, upright, photo)
  expect(picture && (await readPixels(picture)).toString('latin1')).toMatch(header(upright))
})

test('what is no photo makes no picture', async () => {
  expect(await paint({ scene: 'elf' }, upright, Buffer.from('<html>'))).toBeUndefined()
})
