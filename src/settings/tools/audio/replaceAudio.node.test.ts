/*
 * Runs `handleChooseFile` on real files: two playable films, one broken one, and a song shorter
 * than the films. The first film and the broken one are queued with a finished upload and a
 * finished e-mail, while the third is in no queue. Afterwards the test compares gallery, album,
 * gallery copy, queue, stored count and cache with what was there before.
 */
import { expect, test } from 'vitest'
import { setSpeed } from '../../../core/clock.ts'
import { SharingAction } from '../../../core/enums.ts'
import { executeWithArguments } from '../../../core/media/ffmpeg.ts'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import { OLD_SOUNDS } from '../../../core/storageKeys.ts'
import { readJson } from '../../../core/store.ts'
import { copy, externalCache, externalFiles, isSame, link, listNames } from '../../../platform/files.ts'
import { newRequest, readQueue, setQueue } from '../../../queue/records.ts'
import { makeClip, watch } from '../../../test/films.ts'
import { handleChooseFile } from './replaceAudio.ts'

const gallery = `${externalFiles}/gallery`
const names = [3, 2, 1].map((number) => `${number}-20260912-20150${number}.000-video.mp4`) as [string, string, string]

/** Loud for two seconds, which is less than the films. */
async function makeSong() {
  // The picked file has no ending, so the one for the cached song has to come from `name`.
  const uri = `${externalCache}/picked/song`
  expect(
    await executeWithArguments(['-f', 'lavfi', '-i', 'sine=d=2', '-f', 'mp3', '-y', `${externalCache}/a.mp3`]),
  ).toBe(true)
  await copy(`${externalCache}/a.mp3`, uri)
  return { uri, name: 'our song.mp3' }
}

test('films get the song, and one that tells no length stays as it was', async () => {
  setSpeed(100)
  setPreferences({ ...defaultPreferences, eventID: 57 })
  const [film, broken, unqueued] = names
  const clip = await makeClip('clip.mp4', { seconds: 3 })
  for (const name of [film, unqueued]) await copy(clip, `${gallery}/${name}`)
  // A bare stream of JPEG pictures, in spite of its `.mp4` name: no container that could tell a
  // length.
  expect(await executeWithArguments(['-i', clip, '-an', '-f', 'mjpeg', `${gallery}/${broken}`])).toBe(true)
  await copy(`${gallery}/${broken}`, `${externalFiles}/broken`)
  await link(`${gallery}/${film}`, `${externalFiles}/drovana/Gallery/${film}`)
  const upload = { ...newRequest({ action: SharingAction.aws }), uploaded: true, finished: true }
  const email = { ...newRequest({ action: SharingAction.email, email: 'emma@example.com' }), finished: true }
  setQueue([film, broken].map((path) => ({ path, insertTime: 1, sharing: [upload, email] })))

  await handleChooseFile([await makeSong()])
  // Three films less the two that were replaced: the broken one is still counted.
  expect(readJson(OLD_SOUNDS)).toBe(1)
  for (const name of [film, unqueued]) {
    const { picture, sound } = await watch(`${gallery}/${name}`)
    // The song ends after two seconds, so sound in the third one shows that it starts over.
    // `closeTo(1, 0)` accepts what is less than 0.5 away from 1.
    expect([picture.length, sound[2]]).toEqual([30, expect.closeTo(1, 0)])
    expect(await isSame(`${gallery}/${name}`, `/kalvion/album/EVENT 57/${name}`)).toBe(true)
  }
  expect(await isSame(`${gallery}/${broken}`, `${externalFiles}/broken`)).toBe(true)
  expect(await isSame(`${gallery}/${film}`, `${externalFiles}/drovana/Gallery/${film}`)).toBe(true)
  expect(await listNames(`${externalFiles}/drovana/Gallery`)).toEqual([film])
  // Only the upload of the replaced film is due again. Its e-mail stays finished, and so does all
  // that belongs to the broken film.
  expect(readQueue()?.map(({ sharing }) => sharing.map(({ finished }) => finished))).toEqual([
    [false, true],
    [true, true],
  ])
  // `watch` leaves raw films there.
  const left = async () => (await listNames(externalCache)).filter((name) => !name.endsWith('.raw'))
  // Polled, since `replaceAll` doesn't wait for the cache to be cleared, which comes two seconds
  // of the clock later.
  await expect.poll(left).toEqual([])
})
