/*
 * Renders the countdown in a browser and checks which film plays, between which frames, and which
 * sounds start and stop. A spy on Playback's play tells the films apart by their frame numbers: at
 * a count of 5 the built-in one runs from 150 to 330, which is 30 frames a second. Videos are
 * checked by their element, sounds by the play and pause of HTMLMediaElement.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { updatePreferences } from '../../../core/preferences.ts'
import { playSound } from '../../../platform/browser/sounds.ts'
import { copyAsset, externalFiles, write } from '../../../platform/files.ts'
import { Playback } from '../../../ui/media/playback.ts'
import { Countdown } from './Countdown.tsx'
import { CountdownFilm } from './CountdownFilm.tsx'
import { builtInCountdown } from './countdown.ts'

const own = `${externalFiles}/resources/countdown.json`
const theme = `${externalFiles}/mirrorbooth/themes/Default/Countdown/countdown_portrait.json`
/**
 * Eleven seconds long, since a film plays from second 10 - count to second 11: at 60 frames a
 * second, a count of 5 gives frames 300 to 660.
 */
const film = (fr: number) => JSON.stringify({ fr, ip: 0, op: 11 * fr, w: 100, h: 100, layers: [] })

// The frame rate marks each film: 60 is the operator's, 20 the theme's. The first row writes the
// operator's file without naming it in the preferences, so it must not play.
test.each([
  ['the built-in one', {}, { [own]: film(60) }, [150, 330]],
  ['the operator’s', { countdownFile: own }, { [own]: film(60) }, [300, 660]],
  ['the built-in one for a broken file', { countdownFile: own }, { [own]: '{"fr":' }, [150, 330]],
  ['a mirror theme’s', { mirrorBoothEnabled: true }, { [theme]: film(20) }, [100, 220]],
  [
    'a mirror theme’s for a missing file',
    { mirrorBoothEnabled: true, countdownMirrorboothFile: own },
    { [theme]: film(20) },
    [100, 220],
  ],
])('five seconds show %s from its fifth second on, and a turn starts nothing again', async (_, set, files, frames) => {
  for (const [path, text] of Object.entries(files)) await write(path, text)
  updatePreferences(set)
  const play = vi.spyOn(Playback.prototype, 'play')
  await page.viewport(400, 800)
  await render(<Countdown type="photo" count={5} itemNumber={0} />)
  await expect.poll(() => play.mock.calls).toEqual([frames])
  await page.viewport(800, 400)
  updatePreferences({ sessionID: 7 })
  // Gives a mistaken second start, after the turn or the unrelated preference, time to happen
  // before the calls are counted.
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(play).toHaveBeenCalledTimes(1)
})

test('a video shows only while seconds are counted', async () => {
  // The capital extension checks that such a file still counts as a video.
  const path = `${externalFiles}/resources/countdown.MP4`
  await copyAsset('videos/default_attractscreen_wide.mp4', path)
  updatePreferences({ countdownFile: path })
  const at = (count: number) => <Countdown type="photo" count={count} itemNumber={0} />
  const { container, rerender } = await render(at(3))
  await expect.poll(() => container.querySelector('video')).toMatchObject({ muted: true, loop: false })
  // At 0 the video element is taken out, whereas a Lottie film would stay and just be hidden.
  await rerender(at(0))
  expect(container.querySelector('video')).toBeNull()
})

test('guests of a broken video see the built-in countdown go on', async () => {
  const path = `${externalFiles}/resources/countdown.mp4`
  // Plain text under a video's name makes playback fail; the built-in film then takes over at the
  // second being counted, so frame 150 for 5.
  await write(path, 'no film')
  updatePreferences({ countdownFile: path })
  const play = vi.spyOn(Playback.prototype, 'play')
  await render(<Countdown type="photo" count={5} itemNumber={0} />)
  await expect.poll(() => play.mock.calls).toEqual([[150, 330]])
})

test('each second sounds, and its sound ends with the screen, but not the next screen’s', async () => {
  const heard: string[] = []
  // Notes the file name instead of playing, so the test hears nothing and needs no permission for
  // sound.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
    heard.push(this.src.split('/').at(-1) ?? '')
  })
  const pause = vi.spyOn(HTMLMediaElement.prototype, 'pause')
  updatePreferences({ beepSounds: true })
  const at = (count: number) => <Countdown type="video" count={count} itemNumber={0} />
  const { rerender, unmount } = await render(at(2))
  await rerender(at(1))
  expect(heard).toEqual(['CountdownBeepSingle.wav', 'CountdownBeepMultiple.wav'])
  // Forgets earlier pauses. The count of 0 must not cut off the last beep; leaving the screen then
  // pauses it exactly once.
  pause.mockClear()
  await rerender(at(0))
  expect(pause).not.toHaveBeenCalled()
  await unmount()
  expect(pause).toHaveBeenCalledTimes(1)

  const next = await render(at(1))
  // Another sound starts before the countdown leaves. The stop function kept from the countdown's
  // beep must not pause it.
  playSound('next.mp3')
  pause.mockClear()
  await next.unmount()
  expect(pause).not.toHaveBeenCalled()
})

test('without a count the film repeats, for previews', async () => {
  const play = vi.spyOn(Playback.prototype, 'play')
  const { container } = await render(<CountdownFilm film={builtInCountdown} />)
  await expect.poll(() => container.querySelector('svg')?.checkVisibility({ visibilityProperty: true })).toBe(true)
  // A single call without frames: the preview starts by itself and loops over the whole film.
  expect(play.mock.calls).toEqual([[]])
})
