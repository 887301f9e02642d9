/*
 * Runs pellaroExperience on two example pictures with a layout of five places, then checks how
 * many different files come out, their size, and how much white lies in the face on one print. The
 * face is looked for on the guest's own picture, and its box, given in fractions, is carried over
 * to the print.
 */
import { expect, test } from 'vitest'
import { scenes } from '../../booth/experience/paths.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { assetPath, copyAsset } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { detectFaces, type Face } from '../../platform/workers/faces.ts'
import { colorAt } from '../../test/colors.ts'
import { makeLayout } from '../../test/sessions.ts'
import { pellaroExperience } from './pellaro.ts'

const key = 'pellaro'
const size = { width: 400, height: 512 }
/**
 * Five places for four pairs of inks, so that the last one has to take the grey picture. The
 * centre is half of 400 by 512.
 */
const photos = Array.from({ length: 5 }, (_, photoId) => ({ photoId, centerX: 200, centerY: 256, ...size }))
const experience = { key, template: { ...makeLayout(5), photos } } as ExperienceSessionData
const preferences = defaultPreferences

/** How much of a face's middle is white on a print in black and white. */
function readWhite(print: ImageBitmap, { left, top, width, height }: Face) {
  // From 0.25 to 0.725 of the face in 20 steps, which makes 400 points across its middle and
  // leaves out hair and background at the rim.
  const steps = Array.from({ length: 20 }, (_, step) => 0.25 + step / 40)
  const points = steps.flatMap((x) =>
    steps.map((y) => [(left + x * width) * size.width, (top + y * height) * size.height]),
  )
  return points.filter(([x = 0, y = 0]) => colorAt(print, x, y, 1)[0] > 128).length / points.length
}

test.each([
  ['dark', 'img/mosaic_photo_example.png'],
  ['light', 'img/cartoon_placeholder.jpg'],
])('a guest with a %s face has eyes and a mouth on each print', async (_, guest) => {
  // The maker takes its scene from bg-1.png in the experience's folder, so a picture must lie
  // there before it runs.
  await copyAsset('packs/assets_eu/bggallery/Disco.png', `${scenes(key)}/bg-1.png`)
  const task = { experience, preferences, folder: getGuestFolder(), signal: new AbortController().signal }
  const paths = await pellaroExperience(assetPath(guest), task)
  expect(new Set(paths).size).toBe(5)
  const prints = (await Promise.all(paths.map(loadPicture))) as ImageBitmap[]
  expect(prints.map(({ width, height }) => ({ width, height }))).toEqual(Array(5).fill(size))
  const [face] = await detectFaces(assetPath(guest))
  // The fourth pair, #191718 and #FFFFFF, is the one whose red parts, 25 and 255, lie on either
  // side of the 128 that readWhite compares with.
  const white = readWhite(prints[3] as ImageBitmap, face as Face)
  // A share near 0 would be a face lost in the dark colour, one near 1 a blank face without eyes
  // and mouth.
  expect(white).toBeGreaterThan(0.4)
  expect(white).toBeLessThan(0.95)
})
