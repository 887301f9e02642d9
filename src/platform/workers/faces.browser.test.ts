import { expect, test } from 'vitest'
import { assetPath, externalCache, put } from '../files.ts'
import { loadPicture } from '../pictures.ts'
import { detectFaces } from './faces.ts'

/** Where the middles of the faces lie, from left to right, in hundredths. */
const find = async (path: string) =>
  (await detectFaces(path))
    .map(({ left, top, width, height }) => [left + width / 2, top + height / 2].map((part) => Math.round(100 * part)))
    .sort(([x1 = 0, y1 = 0], [x2 = 0, y2 = 0]) => x1 - x2 || y1 - y2)

const friends = assetPath('art/guests/friends.png')

test('faces are found where they are', async () => {
  expect(await find(friends)).toEqual([
    [22, 52],
    [42, 52],
    [58, 46],
    [79, 54],
  ])
})

test('in a strip of photos, small faces are found too, each once', async () => {
  const picture = (await loadPicture(friends)) as ImageBitmap
  const strip = new OffscreenCanvas(600, 4 * 338)
  const pen = strip.getContext('2d') as OffscreenCanvasRenderingContext2D
  for (const row of [0, 1, 2, 3]) pen.drawImage(picture, 0, row * 338, 600, 338)
  await put(`${externalCache}/strip.png`, await strip.convertToBlob())
  expect(await find(`${externalCache}/strip.png`)).toHaveLength(16)
})

test('where nobody is, and in files that are no pictures, there are no faces', async () => {
  await put(`${externalCache}/text.jpg`, new Blob(['no picture']))
  for (const path of [assetPath('art/wedding/strip.png'), `${externalCache}/text.jpg`])
    expect(await find(path)).toEqual([])
})
