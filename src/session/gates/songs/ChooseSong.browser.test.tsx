/*
 * Plays the jukebox in a real browser, with three songs of which the middle one can't be played.
 * Before each test a boomerang session is opened and the first song has to sound. The tests then
 * listen through begun, which collects the audio elements as they start, and read the chosen song
 * from what startProcessing was given.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../../app/collectScreens.ts'
import { StackView } from '../../../app/StackView.tsx'
import { pass, setSpeed } from '../../../core/clock.ts'
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import { defaultPreferences, setPreferences } from '../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../core/records.ts'
import { setRandom } from '../../../core/values/random.ts'
import { assetPath } from '../../../platform/files.ts'
import { startProcessing } from '../../../processing/start.ts'
import { getRoute, reset } from '../../../shell/navigation.ts'

// Nothing is processed here; the mock just keeps what it is called with.
vi.mock('../../../processing/start.ts', () => ({
  startProcessing: vi.fn(),
  getProcessing: vi.fn(),
  canProcess: () => true,
  canReplaceBackground: () => true,
}))

const [samba, missing, waltz] = ['samba', 'missing', 'waltz'].map((name) => assetPath(`art/audio/${name}.mp3`))
const songs = [samba, missing, waltz] as string[]

const button = (name: string) => page.getByRole('button', { name, exact: true })

/** Every song that was begun. They would end too early for a busy machine. */
const begun: HTMLMediaElement[] = []
/**
 * A song that failed to load isn't paused, so the error has to be looked at as well.
 */
const heard = () => begun.filter(({ paused, error }) => !paused && !error).map(({ src }) => src.split('/').at(-1))
const chosen = () => vi.mocked(startProcessing).mock.calls.map(([{ songJukebox }]) => songJukebox)

beforeEach(async () => {
  vi.mocked(startProcessing).mockClear()
  // Emptied in place, because heard and the spy hold on to this one array.
  begun.length = 0
  const { play } = HTMLMediaElement.prototype
  // An arrow function would not get the element as its own this.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(function (this: HTMLMediaElement) {
    // Videos on the page go through the same play method and are no songs.
    if (this instanceof HTMLAudioElement) begun.push(this)
    this.loop = true
    return play.call(this)
  })
  // Three songs and no random draw make nextGate open the jukebox. The countdown of 0 and the
  // bounce of 1 keep the way to processing short.
  setPreferences({
    ...defaultPreferences,
    eventID: 7,
    countdownVideo: 0,
    boomerangBounceDuration: 1,
    boomerangJukeboxRandom: false,
    selectedBoomerangFilters: [{ effect: VideoEffect.JUKEBOX, uri: songs } as VideoEffectEntry],
  })
  reset('Main')
  await render(<StackView screens={collectScreens()} />)
  await button('Boomerang').click()
  // The first song begins after the fade-in, so from here on the page takes taps.
  await expect.poll(heard).toEqual(['samba.mp3'])
})

test('guests hear the songs, and processing gets the one they choose', async () => {
  // One back from the first song is the last: (0 - 1 + 3) % 3 = 2.
  await button('Previous song').click()
  await expect.poll(heard).toEqual(['waltz.mp3'])
  await button('Pause').click()
  expect(heard()).toEqual([])
  await button('Play').click()
  await expect.poll(heard).toEqual(['waltz.mp3'])
  // One that can't be played is there to choose all the same.
  await page.getByRole('button', { name: 'Track 2 missing' }).click()
  await expect.poll(heard).toEqual([])
  await button('Next song').click()
  await expect.poll(heard).toEqual(['waltz.mp3'])
  await button('Next').click()
  await expect.poll(heard).toEqual([])
  await expect.poll(chosen).toEqual([waltz])
})

test('the booth chooses for guests who want a surprise', async () => {
  // Of three songs, 0.5 draws the middle one, which is not the samba that is playing. So the draw
  // decides, not the current song.
  setRandom(() => 0.5)
  await button('Surprise me!').click()
  await expect.poll(chosen).toEqual([missing])
  setRandom()
})

test('the music ends when the guests have walked away', async () => {
  // With the clock at rest, the time moves by what pass adds: 59 seconds change nothing, the
  // sixtieth ends the session.
  setSpeed(0)
  await pass(59_000)
  expect(heard()).toEqual(['samba.mp3'])
  await pass(1000)
  expect(getRoute()).toBe('Main')
  await expect.poll(heard).toEqual([])
})
