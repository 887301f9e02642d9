/*
 * Sends a real photo through `removeBackground` and judges the result by its pixels. The new
 * background is plain lime, so a spot either matches the photo or is lime. The wall beside the
 * guests tells who did the cutting: the service's oval keeps it, the device's mask doesn't.
 * Failures set on the `ai` and `probe` services steer the code from one way to the other.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Failure } from '../../../cloud/failures.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import { assetPath, externalFiles, put } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { cloud } from '../../test/cloud.ts'
import { colorAt, isNear } from '../../test/colors.ts'
import { makeLayout } from '../../test/sessions.ts'
import { removeBackground } from './removeBackground.ts'

const photo = { path: assetPath('art/guests/friends.png') }
const green = `${externalFiles}/green.png`
/**
 * One place of 960x540 with its middle at (480, 270), so its corner is at (0, 0).
 */
const template = { ...makeLayout(1), photos: [{ photoId: 0, centerX: 480, centerY: 270, width: 960, height: 540 }] }

beforeEach(async () => {
  // Tests make either service fail, and the last one needs an empty list of calls, so both are
  // reset before each.
  await Promise.all(['ai', 'probe'].map(cloud.mend))
  await cloud.forget('ai')
  const canvas = new OffscreenCanvas(300, 400)
  const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  pen.fillStyle = 'lime'
  pen.fillRect(0, 0, 300, 400)
  await put(green, await canvas.convertToBlob())
})

/**
 * `settings` change the gallery's preferences, while `options` go straight to `removeBackground`.
 * `place` is the whole template.
 */
const remove = (settings: object, options = {}, place = template) => {
  const { selectedPhotoFilters: filters } = defaultPreferences
  const backgroundGallery = { ...filters.backgroundGallery, selectedPath: `file://${green}`, ...settings }
  const preferences = { ...defaultPreferences, selectedPhotoFilters: { ...filters, backgroundGallery } }
  return removeBackground([photo], 0, place, { folder: getGuestFolder(), preferences }, options)
}

/** A guest's shirt, the wall beside the guests, and a corner. The service leaves the wall in its oval. */
const points = [
  [400, 450],
  [60, 270],
  [20, 20],
] as const

// Each row holds a name, what is kept, the settings and the failure. A 504 and a missing result
// both leave no cut-out file, which is what makes the device take over.
test.each<[string, string, object, Failure & { service?: string }]>([
  ['the device cuts out', 'the guests', {}, {}],
  ['the service cuts out', 'an oval', { onlineRemove: true }, {}],
  ['after a time-out of the service, the device cuts out', 'the guests', { onlineRemove: true }, { status: 504 }],
  [
    'when its picture is missing, the device cuts out',
    'the guests',
    { onlineRemove: true },
    { status: 404, only: 'GET' },
  ],
  ['without internet, the device cuts out', 'the guests', { onlineRemove: true }, { service: 'probe', status: 500 }],
])('%s %s', async (_, what, settings, { service = 'ai', ...failure }) => {
  await cloud.fail(service, failure)
  const path = await remove(settings)
  const [before, after] = (await Promise.all([loadPicture(photo.path), loadPicture(path)])) as [
    ImageBitmap,
    ImageBitmap,
  ]
  // The result is as large as the place, not as the photo.
  expect([after.width, after.height]).toEqual([960, 540])
  // The photo is twice as large as the place, so (400, 450) in the result is (800, 900) in the
  // photo.
  const kept = points.map(([x, y]) => isNear(colorAt(after, x, y), colorAt(before, 2 * x, 2 * y, 18)))
  const replaced = points.map(([x, y]) => isNear(colorAt(after, x, y), [0, 255, 0]))
  // In the order of `points`: the shirt stays, the wall stays only in the oval, the corner goes.
  expect(kept).toEqual([true, what === 'an oval', false])
  expect(replaced).toEqual(kept.map((is) => !is))
})

// The photo must be cropped to the place, not shrunk into it. A photo of 1920x1080 scaled to a
// height of 960 is about 1707 wide and loses 583 on each side, so (200, 800) comes from ((200 +
// 583) / 0.889, 800 / 0.889), about (881, 900).
test.each([false, true])('guests fill a narrow place, cut out online: %s', async (onlineRemove) => {
  const photos = [{ photoId: 0, centerX: 270, centerY: 480, width: 540, height: 960 }]
  const picture = (await loadPicture(await remove({ onlineRemove }, {}, { ...template, photos }))) as ImageBitmap
  const before = (await loadPicture(photo.path)) as ImageBitmap
  // A shirt in the middle, far below.
  expect(isNear(colorAt(picture, 200, 800), colorAt(before, 881, 900))).toBe(true)
})

test('a photo that the service refuses stays as it is', async () => {
  // Unlike 500 and 504, a 401 ends the removal: the device isn't tried, and the answer is an empty
  // text.
  await cloud.fail('ai', { status: 401 })
  expect(await remove({ onlineRemove: true })).toBe('')
})

test('a tile of the mosaic is cut out here, and gets no background', async () => {
  // `isMosaic` has to win over both the setting and the option that ask for the service.
  const path = await remove({ onlineRemove: true }, { isMosaic: true, online: true })
  const picture = (await loadPicture(path)) as ImageBitmap
  const pen = new OffscreenCanvas(960, 540).getContext('2d') as OffscreenCanvasRenderingContext2D
  pen.drawImage(picture, 0, 0)
  // The fourth value of a pixel is its opacity: the shirt is solid, wall and corner are
  // transparent.
  expect(points.map(([x, y]) => pen.getImageData(x, y, 1, 1).data[3])).toEqual([255, 0, 0])
  expect(await cloud.calls('ai')).toEqual([])
})
