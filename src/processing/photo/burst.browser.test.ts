/*
 * Draws the frames and the printed sheet of an animated GIF from four sample photos, then reads
 * the written files back and compares colours at chosen points. A hand-made job stands in for a
 * running session: it collects what is filed in the gallery and is never aborted.
 */
import { expect, test } from 'vitest'
import gif from '../../../assets/art/wedding/gif-portrait.json'
import strip from '../../../assets/art/wedding/strip.json'
import { getGuestFolder } from '../../core/guest.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { assetPath, externalFiles } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { colorAt, isNear } from '../../test/colors.ts'
import type { Job } from '../job.ts'
import { drawFrames, drawSheet } from './burst.ts'

const photos = ['couple', 'family', 'friends', 'kids'].map((name) => ({ path: assetPath(`art/guests/${name}.png`) }))
const load = async (path = '') => (await loadPicture(path)) as ImageBitmap

test('each photo fills a frame of the film, and all of them lie on the sheet', async () => {
  // `drawSheet` answers only true or false, so the path of its sheet is learnt from what it passes
  // to `add`.
  const added: Parameters<Job['add']>[0][] = []
  const job: Job = {
    params: {
      sessionType: 'animatedvideogif',
      template: gif as TemplateLayout,
      templatePrintableGif: strip as TemplateLayout,
      overlayURL: assetPath('art/wedding/gif-portrait.png'),
      overlayURLPrintableGif: assetPath('art/wedding/strip.png'),
    },
    preferences: defaultPreferences,
    fileName: '12-20260101-180000.000-gif_animated.mp4',
    mediaPath: '',
    folder: getGuestFolder(),
    signal: new AbortController().signal,
    say: () => {},
    allow: () => {},
    attempt: (work) => work(new AbortController().signal),
    add: async (files) => {
      added.push(files)
    },
  }
  const frames = await drawFrames(photos, job)
  expect(frames).toHaveLength(4)
  for (const [index, path] of frames?.entries() ?? []) {
    const [frame, photo] = [await load(path), await load(photos[index]?.path)]
    expect([frame.width, frame.height]).toEqual([1072, 1920])
    // The larger ratio, as for any picture that covers its box. Dividing the sample's 9 by it
    // measures the same patch in the photo's own pixels.
    const scale = Math.max(1072 / photo.width, 1920 / photo.height)
    const middle = colorAt(photo, photo.width / 2, photo.height / 2, 9 / scale)
    // 536 and 960 are half of 1072 and 1920, the middle of the frame.
    expect(isNear(colorAt(frame, 536, 960), middle), `frame ${index}`).toBe(true)
  }

  expect(await drawSheet(photos, job)).toBe(true)
  const path = added[0]?.printableGifPath ?? ''
  expect(getNameFromPath(path)).toMatch(/-gif_still-4x6split\.jpg$/)
  const kept = await load(path)
  const sheet = await load(`${externalFiles}/print-strips/${getNameFromPath(path)}`)
  // The gallery keeps a single strip, 620 wide, while the sheet for the printer holds two side by
  // side: 2 × 620 = 1240.
  expect([kept.width, sheet.width, sheet.height]).toEqual([620, 1240, 1844])
  const design = await load(job.params.overlayURLPrintableGif)
  // A point in the right half of the sheet where the design itself shows, so the overlay has been
  // drawn there.
  expect(isNear(colorAt(sheet, 930, 1580), colorAt(design, 930, 1580))).toBe(true)
  // Two heights in the left strip that must show different photos. One photo repeated down the
  // strip would fail here.
  expect(isNear(colorAt(sheet, 310, 200), colorAt(sheet, 310, 960))).toBe(false)
})
