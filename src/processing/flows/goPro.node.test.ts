/*
 * Connects the booth to a FakeGoPro, films with it and gives the shots to makeResult while their
 * files are still on the camera, so that they have to be fetched first. One camera and one
 * connection serve all the tests. Each test opens the camera, films and leaves it again before the
 * result is made, as in a session.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { FakeGoPro, plugInAdapters } from '../../../test/devices/goPro.ts'
import { getVideoDuration } from '../../core/media/ffmpeg.ts'
import { goProCamera } from '../../devices/gopro/goProCamera.ts'
import { ManageGoPro } from '../../devices/gopro/ManageGoPro.ts'
import { config } from '../../platform/config.ts'
import { externalCache, externalFiles, fileAddress, isSame, list } from '../../platform/files.ts'
import { makeClip } from '../../test/films.ts'
import { fileName, makeResult } from '../../test/makeResult.ts'
import { getMediaPath } from '../photo/outputFiles.ts'

const goPro = new FakeGoPro()
beforeAll(async () => {
  const { bluetooth, wifi, unplug } = await plugInAdapters()
  Object.assign(config, await goPro.switchOn())
  await ManageGoPro.shared.connectWireless(goPro.advertise(bluetooth, wifi).id)
  // Vitest calls a function that beforeAll returns once the tests are over, so this unplugs the
  // adapters.
  return unplug
})
afterAll(() => goPro.switchOff())

/** Guests film so many seconds. */
async function film(seconds: number, taken = 0) {
  // The bytes of a real clip become what the camera films next, which lets the tests compare
  // lengths and contents later.
  const path = await makeClip(`${seconds}.mp4`, { seconds })
  goPro.film = new Uint8Array(await (await fetch(fileAddress(path))).arrayBuffer())
  await goProCamera.getReady({ sessionType: 'video', template: null, taken })
  // startClip answers a function, and calling that one gives the shot. If either gives nothing,
  // the test ends here with a clear error.
  const shot = await (await goProCamera.startClip())?.()
  if (!shot) throw new Error('the camera does not film')
  return { shot, path }
}

test('what a paired GoPro films becomes a film, as if the booth had filmed it', async () => {
  const leave = goProCamera.open('video')
  const { shot, path } = await film(2)
  leave()
  const said: unknown[] = []
  const say = (status: unknown) => said.push(status)
  expect(await makeResult({ originalVideo: shot }, { say })).toBe(true)
  // Only the first two messages belong to fetching; the second one is said once the files have
  // arrived.
  expect(said.slice(0, 2)).toEqual(['PROCESS_GETTING_GOPRO', 'PROCESS_MEDIA'])
  expect(Number(await getVideoDuration(getMediaPath(fileName)))).toBeCloseTo(2, 0)
  expect(await isSame(path, `${externalFiles}/originals/original_${fileName}`)).toBe(true)
})

test('each clip of a video gets its own speed, also when one before was taken again', async () => {
  const leave = goProCamera.open('video')
  // The clip of 3 seconds is filmed but left out: the last one is filmed with one clip taken, as
  // when guests repeat their second.
  const [first, , last] = [await film(1), await film(3), await film(2, 1)]
  leave()
  const clips = [
    { ...first.shot, adjustments: [] },
    { ...last.shot, adjustments: [{ type: 'speed', value: 0.5 } as const] },
  ]
  expect(await makeResult({ clips })).toBe(true)
  // 1 + 2 / 0.5 = 5 seconds. If the clip that was taken again had been fetched instead, it would
  // be 1 + 3 / 0.5 = 7.
  expect(Number(await getVideoDuration(getMediaPath(fileName)))).toBeCloseTo(1 + 2 / 0.5, 0)
})

test('for guests who have left nothing is fetched', async () => {
  const leave = goProCamera.open('video')
  const { shot } = await film(1)
  leave()
  // Counted after filming, so that whatever the camera hears from here on would come from making
  // the result.
  const heard = goPro.heard.length
  const left = new AbortController()
  const made = makeResult({ originalVideo: shot }, { signal: left.signal, folder: `${externalCache}/left` })
  // The run has been started but not awaited, so the guests leave while it is under way.
  left.abort()
  expect(await made).toBe(false)
  expect(goPro.heard).toHaveLength(heard)
  // Undefined rather than an empty list: not even the folder has been made.
  expect(await list(`${externalCache}/left`)).toBe(undefined)
})
