import { expect, test } from 'vitest'
import layout from '../../../assets/art/wedding/strip.json'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { assetPath } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { compose } from './compose.ts'
import type { Composition } from './layers.ts'

const guests = ['couple', 'family', 'friends', 'kids'].map((name) => ({ path: assetPath(`art/guests/${name}.png`) }))
const strip = layout as TemplateLayout
const wedding: Composition = {
  purpose: 'picture',
  template: strip,
  sessionType: 'photo',
  photos: guests,
  overlayURL: `file://${assetPath('art/wedding/strip.png')}`,
}

type Color = [red: number, green: number, blue: number]

/** The mean colour of a square around a point. */
function colorAt(picture: CanvasImageSource, x: number, y: number, size = 9): Color {
  const context = new OffscreenCanvas(9, 9).getContext('2d') as OffscreenCanvasRenderingContext2D
  context.drawImage(picture, x - size / 2, y - size / 2, size, size, 0, 0, 9, 9)
  const { data } = context.getImageData(0, 0, 9, 9)
  const mean = (channel: number) => data.reduce((sum, value, at) => sum + (at % 4 === channel ? value : 0), 0) / 81
  return [mean(0), mean(1), mean(2)]
}

const isNear = (one: Color, other: Color) => one.every((value, channel) => Math.abs(value - (other[channel] ?? 0)) < 12)

async function make(change: Partial<Composition> = {}, preferences: Partial<Preferences> = {}) {
  const finished = await compose({ ...wedding, ...change }, { ...defaultPreferences, ...preferences })
  if (!finished) throw new Error('no picture')
  return finished
}

test('the wedding strip shows each photo in both strips, below its frame', async () => {
  const { picture, isStrip } = await make()
  expect([picture.width, picture.height, isStrip]).toEqual([1240, 1844, true])
  const frame = (await loadPicture(wedding.overlayURL as string)) as ImageBitmap
  const titles = [310, 930].map((x) => isNear(colorAt(picture, x, 1580), colorAt(frame, x, 1580)))
  expect(titles).toEqual([true, true])

  for (const [index, { centerX, centerY, width, height }] of strip.photos.entries()) {
    const photo = (await loadPicture(guests[index % 4]?.path as string)) as ImageBitmap
    const scale = Math.max(width / photo.width, height / photo.height)
    // Points that tell the guests and the walls behind them apart.
    for (const [x, y] of [
      [0, 0],
      [-200, -60],
      [130, 120],
    ] as const) {
      const expected = colorAt(photo, photo.width / 2 + x / scale, photo.height / 2 + y / scale, 9 / scale)
      expect(isNear(colorAt(picture, centerX + x, centerY + y), expected), `photo ${index} at ${x}, ${y}`).toBe(true)
    }
  }
})

test('a colour effect changes the photos and spares the frame', async () => {
  const plain = await make()
  const { selectedPhotoFilters } = defaultPreferences
  const grey = await make({}, { selectedPhotoFilters: { ...selectedPhotoFilters, blackwhite: true } })
  const [red, green, blue] = colorAt(plain.picture, 100, 900)
  const light = 0.2126 * red + 0.7152 * green + 0.0722 * blue
  expect(blue - green).toBeGreaterThan(50)
  expect(isNear(colorAt(grey.picture, 100, 900), [light, light, light])).toBe(true)
  expect(colorAt(grey.picture, 310, 1580)).toEqual(colorAt(plain.picture, 310, 1580))
  expect(document.querySelector('filter')).toBeNull()
})

test('a turned photo turns with its box, and codes lie on top', async () => {
  const photos = [{ centerX: 200, centerY: 200, width: 300, height: 100, rotation: Math.PI / 2 }]
  const positionQR = [{ type: 'file', centerX: 200, centerY: 200, width: 100, height: 100 }]
  const template = { ...strip, width: 400, height: 400, photos, positionQR }
  const { picture } = await make({ template, overlayURL: null, links: { file: 'https://a.photo' } })
  const white = (x: number, y: number) => isNear(colorAt(picture, x, y), [255, 255, 255])
  expect([white(200, 70), white(200, 330), white(70, 200), white(330, 200)]).toEqual([false, false, true, true])
  // The middle of a code's corner mark.
  expect(isNear(colorAt(picture, 164, 164), [58, 61, 82])).toBe(true)
})

test("an operator's own strip is doubled onto its sheet", async () => {
  const photos = strip.photos.slice(0, 4)
  const template = { ...strip, photos, customTemplate: true, isStripChecked: true }
  const { picture, isStrip } = await make({ template }, { selectedPhotoTemplateID: 'CustomTemplate' })
  expect([picture.width, picture.height, isStrip]).toEqual([1240, 1844, true])
  for (const [x, y] of [
    [100, 200],
    [310, 960],
    [310, 1580],
  ] as const)
    expect(colorAt(picture, x + 620, y)).toEqual(colorAt(picture, x, y))
  expect(isNear(colorAt(picture, 100, 900), colorAt(picture, 100, 200))).toBe(false)
})

test('a missing frame is left out, but without a photo there is no picture', async () => {
  const missing = '/kalvion/files/missing.png'
  expect((await make({ overlayURL: missing })).picture.width).toBe(1240)
  expect(await compose({ ...wedding, photos: [{ path: missing }] }, defaultPreferences)).toBeUndefined()
})
