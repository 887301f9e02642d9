/*
 * Runs both session overlays in a real browser, with a clock that the tests move by hand or speed
 * up. The karaoke tests store a song's words as session data and read the marked line from the
 * page. The others look at when an animation or a picture is drawn, and whether its element is
 * replaced.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../../core/clock.ts'
import { executeWithArguments } from '../../../core/media/ffmpeg.ts'
import { updatePreferences } from '../../../core/preferences.ts'
import type { ExperienceSessionData } from '../../../core/records.ts'
import { getSoundPosition } from '../../../platform/browser/sounds.ts'
import { externalFiles, makeFolder, put, write } from '../../../platform/files.ts'
import { folderOfExperience, karaokeSong } from '../paths.ts'
import { ExperienceBoothOverlay } from './ExperienceBoothOverlay.tsx'
import { KaraokeOverlay } from './KaraokeOverlay.tsx'

const lyrics = '[00:00]Lanterns\n[00:01]Ring the bells\n[00:20]sing it out'
/**
 * The overlay marks the current line with aria-current, so this is undefined while no line is
 * marked.
 */
const sung = () => document.querySelector('[aria-current=true]')?.textContent

const sing = (key: string) =>
  updatePreferences({ experienceSessionData: { key, karaoke: { lyrics } } as ExperienceSessionData })

// The clock stands still until a test passes time or sets another speed.
beforeEach(() => setSpeed(0))
afterEach(() => vi.restoreAllMocks())

// First of all: Chromium remembers a song that it has played.
test.each([
  ['another experience', 'disco'],
  ['a missing song', 'a_christmas_carol'],
])('the words of %s run by the clock', async (_, key) => {
  // Only watches: the real method still runs, so a missing song really fails to play.
  const played = vi.spyOn(HTMLMediaElement.prototype, 'play')
  sing(key)
  await render(<KaraokeOverlay start />)
  // The song is due at 200 ms, so the words are at 900 ms, just short of the second line.
  await pass(1100)
  expect(sung()).toBe('Lanterns')
  // That a file is missing shows only after a moment.
  for (const line of ['Ring the bells', 'sing it out']) await expect.poll(() => pass(1000).then(sung)).toBe(line)
  // The other experience has no song to try; the missing one is tried once and not again.
  expect(played).toHaveBeenCalledTimes(key === 'disco' ? 0 : 1)
})

test('the words follow the song, however fast the clock runs, and both end with the clip', async () => {
  await makeFolder(folderOfExperience('A Christmas Carol'))
  const song = karaokeSong('a_christmas_carol') ?? ''
  // Thirty seconds of silence, longer than the last line's 20 seconds.
  expect(await executeWithArguments(['-f', 'lavfi', '-i', 'anullsrc', '-t', '30', song])).toBe(true)
  sing('a_christmas_carol')
  const { rerender, unmount } = await render(<KaraokeOverlay start={false} />)
  // Its time is 0, so it is marked before filming begins.
  expect(sung()).toBe('Lanterns')
  // Unmounting has to come last, since the first way needs the overlay still on the page.
  for (const end of [() => rerender(<KaraokeOverlay start={false} />), unmount]) {
    setSpeed(40)
    await rerender(<KaraokeOverlay start />)
    // Until the song can be heard the words run by the clock, and may pass this line.
    const isHeard = () => (getSoundPosition() ?? 0) >= 1000
    // Both must hold in the same look. By the fast clock the third line would have come long
    // before a second of the song was heard, so the second line shows that the words follow the
    // song.
    await expect.poll(() => [sung(), isHeard()], { interval: 20 }).toEqual(['Ring the bells', true])
    await end()
    expect(getSoundPosition()).toBeUndefined()
  }
})

const animation = `${externalFiles}/session_overlay.json`

test('an overlay that waits for the clip comes half a second after it, stays, and plays anew with the next', async () => {
  // Thirty frames at 10 a second last 3 seconds; the passes of 5000 ms below are longer than that.
  await write(animation, JSON.stringify({ fr: 10, ip: 0, op: 30, w: 100, h: 100, layers: [] }))
  const show = (start: boolean) => <ExperienceBoothOverlay path={animation} showOnSessionStart start={start} />
  const drawn = () => document.querySelector('svg')
  const { rerender } = await render(show(false))
  // Time before the clip doesn't count towards the half second.
  await pass(5000)
  await rerender(show(true))
  await pass(499)
  expect(drawn()).toBeNull()
  await pass(1)
  await expect.poll(drawn).not.toBeNull()
  const first = drawn()
  await rerender(show(false))
  await pass(5000)
  // The same element, not just an equal one: the end of the clip must not mount the animation
  // again.
  expect(drawn()).toBe(first)
  await rerender(show(true))
  await pass(500)
  // The next clip changes the key of the media, which replaces the element and so plays it from
  // its beginning.
  await expect.poll(drawn).not.toBe(first)
})

test('a picture lies over the session from its beginning', async () => {
  const canvas = new OffscreenCanvas(10, 10)
  // Chromium makes no blob of an offscreen canvas that has no context yet.
  canvas.getContext('2d')
  await put(`${externalFiles}/session_overlay.png`, await canvas.convertToBlob())
  await render(<ExperienceBoothOverlay path={`file://${externalFiles}/session_overlay.png`} start={false} />)
  await expect.element(page.getByRole('presentation')).toBeVisible()
})
