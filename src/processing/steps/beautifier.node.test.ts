/*
 * Runs `smoothSkin` on real files that ffmpeg draws, and tells by the size of each result which
 * photo it came from.
 */
import { expect, test } from 'vitest'
import { getGuestFolder } from '../../core/guest.ts'
import { executeWithArguments, getVideoResolution } from '../../core/media/ffmpeg.ts'
import { defaultPreferences } from '../../core/preferences.ts'
import { externalFiles, makeFolder, write } from '../../platform/files.ts'
import type { Job } from '../job.ts'
import { smoothSkin } from './beautifier.ts'

test('smooths each photo, equal names or not, and leaves one that fails', async () => {
  // The widths double as folder names: with three files called photo.png, results that overwrote
  // each other would show the same width. Width 0 gets a text instead of a picture.
  const photos = [64, 32, 0].map((width) => ({ path: `${externalFiles}/${width}/photo.png`, width }))
  for (const { path, width } of photos) {
    await makeFolder(`${externalFiles}/${width}`)
    if (!width) await write(path, 'no photo')
    else await executeWithArguments(['-f', 'lavfi', '-i', `testsrc=s=${width}x48`, '-frames:v', '1', path])
  }
  const job = { preferences: defaultPreferences, folder: getGuestFolder(), signal: new AbortController().signal } as Job
  const changed = (await smoothSkin(photos, job)) ?? []
  expect(await Promise.all(changed.map(({ path }) => getVideoResolution(path)))).toEqual([
    { width: 64, height: 48 },
    { width: 32, height: 48 },
    undefined,
  ])
  // The third path stays outside the guests' folder, since the photo itself is handed back.
  expect(changed.map(({ path }) => path.startsWith(job.folder))).toEqual([true, true, false])
  expect(changed[2]).toEqual(photos[2])
})
