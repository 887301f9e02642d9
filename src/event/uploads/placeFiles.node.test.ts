import { beforeEach, expect, test } from 'vitest'
import { externalCache, externalFiles, remove, write } from '../../platform/files.ts'
import { mediaTypeOf, placeFiles } from './placeFiles.ts'

const resources = `${externalFiles}/resources`

beforeEach(() => remove(resources))

/** A picked file lies in the cache. */
async function pick(name: string, text = name) {
  const uri = `${externalCache}/${text}`
  await write(uri, text)
  return { name, uri }
}

test.each<[name: string, there: Record<string, string>, place: string]>([
  ['logo.png', {}, 'logo.png'],
  ['logo.png', { 'logo.png': 'new' }, 'logo.png'],
  ['logo.png', { 'logo.png': 'old', 'logo-1.png': 'older' }, 'logo-2.png'],
  ["Anna's day.png", {}, 'Anna%27s%20day.png'],
  ['a..b', { 'a..b': 'old' }, 'a.-1.b'],
  ['../../store/key.png', {}, 'key.png'],
  ['..', {}, '_'],
  ['', {}, '_'],
])('%s beside %j lies at %s', async (name, there, place) => {
  for (const [name, text] of Object.entries(there)) await write(`${resources}/${name}`, text)
  const assets = await placeFiles([{ key: 'logo', file: await pick(name, 'new') }])
  expect(assets).toMatchObject([{ file: { name: place }, val: `${resources}/${place}` }])
})

test('two files of one name, chosen together, both have a place', async () => {
  const files = [await pick('a.png', 'one'), await pick('a.png', 'two')]
  const assets = await placeFiles(files.map((file) => ({ key: 'customize_filters_clothes', file })))
  expect(assets.map(({ val }) => val)).toEqual([`${resources}/a.png`, `${resources}/a-1.png`])
})

test('a sound takes no place of another, whose copy has an ending more', async () => {
  await write(`${resources}/waltz.wav.mp3`, 'old')
  const [asset] = await placeFiles([{ key: 'video_audio', file: await pick('waltz.wav') }])
  expect(asset?.val).toBe(`${resources}/waltz-1.wav`)
})

test.each([
  ['a.jpg', 'image/jpeg'],
  ['a.b.jpeg', 'image/jpeg'],
  ['a.JPG', 'image/png'],
  ['a.mov', 'video/quicktime'],
  ['json', 'application/json'],
  ['a.webp', 'image/png'],
])('%s is sent as %s', (name, type) => expect(mediaTypeOf(name)).toBe(type))
