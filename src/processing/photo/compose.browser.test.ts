/*
 * Composes whole pictures from the wedding strip and looks at single points of the result, since a
 * comparison of every pixel would break with small differences in scaling. The tests share one
 * composition, and `make` lays changes to it and to the default preferences on top. Covered are
 * the placing of photos, colour effects, turned boxes, codes, doubled strips and what happens when
 * a part can't be loaded.
 */
import { expect, test } from 'vitest'
import layout from '../../../assets/art/wedding/strip.json'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { assetPath, put } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { readCodesInFile } from '../../platform/workers/codes.ts'
import { colorAt, isNear } from '../../test/colors.ts'
import { applyTheme } from '../../ui/look/theme.ts'
import { compose } from './compose.ts'
import type { Composition } from './layers.ts'
import { encode } from './outputFiles.ts'

const guests = ['couple', 'family', 'friends', 'kids'].map((name) => ({ path: assetPath(`art/guests/${name}.png`) }))
const strip = layout as TemplateLayout
const wedding: Composition = {
  purpose: 'picture',
  template: strip,
  sessionType: 'photo',
  photos: guests,
  overlayURL: `file://${assetPath('art/wedding/strip.png')}`,
}

/**
 * Throws when nothing was composed, so the tests can use the picture at once. The test that
 * expects no picture has to call `compose` itself.
 */
async function make(change: Partial<Composition> = {}, preferences: Partial<Preferences> = {}) {
  const finished = await compose({ ...wedding, ...change }, { ...defaultPreferences, ...preferences })
  if (!finished) throw new Error('no picture')
  return finished
}

test('the wedding strip shows each photo in both strips, below its frame', async () => {
  const { picture, isStrip } = await make()
  expect([picture.width, picture.height, isStrip]).toEqual([1240, 1844, true])
  const frame = (await loadPicture(wedding.overlayURL as string)) as ImageBitmap
  // The middles of the two halves: 620 / 2 = 310, and 310 + 620 = 930.
  const titles = [310, 930].map((x) => isNear(colorAt(picture, x, 1580), colorAt(frame, x, 1580)))
  expect(titles).toEqual([true, true])

  for (const [index, { centerX, centerY, width, height }] of strip.photos.entries()) {
    // Photos repeat when the template has more boxes than there are guests: the box with index 4
    // shows the first photo again.
    const photo = (await loadPicture(guests[index % 4]?.path as string)) as ImageBitmap
    const scale = Math.max(width / photo.width, height / photo.height)
    // Points that tell the guests and the walls behind them apart.
    for (const [x, y] of [
      [0, 0],
      [-200, -60],
      [130, 120],
    ] as const) {
      // Offsets are in pixels of the sheet, so they are divided by the scale to find the same spot
      // in the photo. At a scale of 0.5, 200 to the left on the sheet is 400 to the left in the
      // photo.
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
  // The Rec. 709 weights for brightness, which the grey picture should have in all three channels.
  const light = 0.2126 * red + 0.7152 * green + 0.0722 * blue
  // Makes sure that the point is clearly coloured to begin with. On a grey one the next check
  // would pass without any effect.
  expect(blue - green).toBeGreaterThan(50)
  expect(isNear(colorAt(grey.picture, 100, 900), [light, light, light])).toBe(true)
  expect(colorAt(grey.picture, 310, 1580)).toEqual(colorAt(plain.picture, 310, 1580))
  // `drawPicture` puts its colour filter into the page and has to take it out again.
  expect(document.querySelector('filter')).toBeNull()
})

test('a turned photo turns with its box', async () => {
  // Turned by a quarter, the box of 300 × 100 covers 150 to 250 across and 50 to 350 down.
  const photos = [{ centerX: 200, centerY: 200, width: 300, height: 100, rotation: Math.PI / 2 }]
  const { picture } = await make({ template: { ...strip, width: 400, height: 400, photos }, overlayURL: null })
  const white = (x: number, y: number) => isNear(colorAt(picture, x, y), [255, 255, 255])
  // The first two points lie above and below the middle, inside the turned box. The other two lie
  // left and right of it and stay white. Without the turn all four answers would be the opposite.
  expect([white(200, 70), white(200, 330), white(70, 200), white(330, 200)]).toEqual([false, false, true, true])
})

test('phones read the codes on a dark picture, whatever the theme of the booth', async () => {
  applyTheme('dark')
  const dark = '/kalvion/files/dark.jpg'
  // Has ffmpeg make a single frame of one dark colour, which serves as the photo.
  await executeWithArguments(['-f', 'lavfi', '-i', 'color=0x101418:size=400x600', '-frames:v', '1', dark, '-y'])
  const links = {
    file: 'https://gallery.example.com/public/c0ffee00-0000/photo/1234-aBcDe',
    gallery: 'https://a.photo',
  }
  const codes = [
    { type: 'file', centerX: 300, centerY: 1700, width: 180, height: 180 },
    { type: 'gallery', centerX: 900, centerY: 1700, width: 120, height: 120 },
  ]
  const template = { ...strip, photos: [{ centerX: 0, centerY: 0, width: 1240, height: 1844 }], positionQR: codes }
  const { picture } = await make({ template, photos: [{ path: dark }], overlayURL: null, links })
  // The reader takes a file, so the codes also have to survive JPEG compression, as in a real
  // picture.
  const jpeg = await encode(picture, 'image/jpeg')
  await put('/kalvion/files/codes.jpg', jpeg as Blob)
  const found = await readCodesInFile('/kalvion/files/codes.jpg')
  // Sorted, so that the order in which the codes are found doesn't matter. The gallery's link
  // comes first in the alphabet.
  expect(found.map(({ value }) => value).sort()).toEqual([links.gallery, links.file])
  applyTheme('light')
})

test("an operator's own strip is doubled onto its sheet", async () => {
  // Only the first four boxes are kept, so whatever shows in the right half must come from the
  // doubling.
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
  // Two different photos of one strip. A sheet of one colour would pass the comparison above, but
  // not this.
  expect(isNear(colorAt(picture, 100, 900), colorAt(picture, 100, 200))).toBe(false)
})

test('what fails is left out, but without a photo there is no picture', async () => {
  const missing = '/kalvion/files/missing.png'
  // The code would lie around 310, 922, which is one of the two points compared below.
  const template = { ...strip, positionQR: [{ type: 'file', centerX: 310, centerY: 922, width: 200, height: 200 }] }
  const plain = await make()
  // No code holds that much.
  const { picture } = await make({ template, links: { file: 'x'.repeat(5000) } })
  // `drawCode` builds the code before it paints the light ground, so a text that is too long
  // leaves no empty square behind either.
  for (const y of [922, 1580]) expect(colorAt(picture, 310, y)).toEqual(colorAt(plain.picture, 310, y))
  expect((await make({ overlayURL: missing })).picture.width).toBe(1240)
  expect(await compose({ ...wedding, photos: [{ path: missing }] }, defaultPreferences)).toBeUndefined()
})
