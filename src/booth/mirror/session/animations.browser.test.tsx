/*
 * Shows the full-screen pages of a mirror booth's session and checks which animation plays, what
 * is said meanwhile and when the page answers. Each test writes the files it needs, stores
 * settings, mounts a page with a fresh session and then moves the clock by hand. Playing is
 * replaced, so the sounds are read from the audio elements that were asked to play. The voice
 * belongs to the session and not to the page, which is why both are handed back to the test.
 */
import type { ComponentType } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../../core/clock.ts'
import { type Preferences, updatePreferences } from '../../../core/preferences.ts'
import { setRandom } from '../../../core/values/random.ts'
import { externalFiles, write } from '../../../platform/files.ts'
import { SessionRun } from '../../../session/SessionRun.ts'
import type { PageProps } from '../../../session/stagePages.tsx'
import { AreYouReady, Compliment, GreatJobOverlay, InBetweenCompliment } from './animations.tsx'

/**
 * Shared by all tests, so its calls are cleared before each one.
 */
const answer = vi.fn()

const theme = `${externalFiles}/mirrorbooth/themes/Default`
const voices = `${externalFiles}/mirrorbooth/audios`
const own = `${externalFiles}/resources/own.json`
const other = `${externalFiles}/resources/other.json`
const experience = `${externalFiles}/experiencebooth/experiences/Glam Me Up/theme/Are You Ready/areyouready.json`
/**
 * Number 7, which a random value of 0.5 draws from twelve.
 */
const praise = `${voices}/Photo transition animations/Inbetween-es-female-7.mp3`
const call = `${voices}/Strike a pose/Before-capture-es-female-7.mp3`

const speaking = {
  mirrorBoothEnabled: true,
  mirrorboothVoiceOverAnimations: true,
  mirrorboothVoiceOverLanguage: 'spanish-female',
}
/**
 * Voices aren't switched on here, so these rows expect no sound.
 */
const glamour = { experienceBoothEnabled: true, experienceSessionData: { key: 'glam_me_up' } } as Partial<Preferences>

/** So many seconds long. */
const animation = (seconds: number) => JSON.stringify({ fr: 10, ip: 0, op: 10 * seconds, w: 100, h: 100, layers: [] })

async function show(Page: ComponentType<PageProps>, settings: Partial<Preferences>) {
  // Nothing is heard and nothing can fail; the mock remembers which element each call was made on.
  const sound = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  const pause = vi.spyOn(HTMLMediaElement.prototype, 'pause')
  updatePreferences(settings)
  const session = new SessionRun('photo', {})
  const { unmount } = await render(<Page session={session} state={session.getState()} answer={answer} />)
  // The element's address is encoded, while the expected paths contain spaces.
  const getVoices = () => sound.mock.contexts.map((voice) => decodeURIComponent((voice as HTMLMediaElement).src))
  return { session, unmount, getVoices, pause }
}

beforeEach(() => {
  answer.mockClear()
  setSpeed(0)
  setRandom(() => 0.5)
  // Vitest runs a function returned from beforeEach after the test, which puts the random numbers
  // back.
  return () => setRandom()
})

// Name, page, the animation that must play, settings, and the recording that goes with it, if any.
// Where several could play, the experience's own comes before the operator's, and that before the
// theme's.
test.each<[string, ComponentType<PageProps>, string, Partial<Preferences>, string?]>([
  ['the theme calls', AreYouReady, `${theme}/Are you ready/areyouready.json`, speaking],
  ['the operator calls', AreYouReady, own, { ...speaking, areYouReadyScreenMirrorboothFile: own }],
  ['an experience calls', AreYouReady, experience, { ...glamour, areYouReadyScreenMirrorboothFile: own }],
  [
    'an experience without a call leaves it to the operator',
    AreYouReady,
    own,
    { ...glamour, areYouReadyScreenMirrorboothFile: own },
  ],
  ['the theme tells guests to pose', Compliment, `${theme}/Strike a pose/strikeapose.json`, speaking, call],
  [
    'the operator praises',
    InBetweenCompliment,
    own,
    { ...speaking, complimentScreenMirrorboothFile: [other, own] },
    praise,
  ],
  [
    'the theme praises',
    GreatJobOverlay,
    `${theme}/Great job/greatjob.json`,
    { ...speaking, greatJobScreenMirrorboothFile: '[]' },
    praise,
  ],
])('%s, to the end of the animation', async (_, Page, path, settings, voice) => {
  // Both recordings are there in every row, so silence comes from the page or its settings, not
  // from a missing file.
  await Promise.all([write(path, animation(3)), write(call, ''), write(praise, '')])
  const { session, unmount, getVoices, pause } = await show(Page, settings)
  // The animation loads in real time, so the clock may move only once it is drawn.
  await expect.poll(() => document.querySelector('svg')).not.toBeNull()
  // Three seconds less a millisecond: the page must not answer before the last moment.
  await pass(2999)
  expect(answer).not.toHaveBeenCalled()
  await pass(1)
  expect(answer).toHaveBeenCalledTimes(1)
  expect(getVoices()).toEqual(voice ? [expect.stringContaining(voice)] : [])
  // The voice goes on until the session's screen closes.
  unmount()
  expect(pause).not.toHaveBeenCalled()
  // The page left its way to stop the voice in the session. Without a voice there is nothing to
  // pause.
  session.silence()
  expect(pause).toHaveBeenCalledTimes(voice ? 1 : 0)
})

// The number is the time in milliseconds after which the page must have answered: at once for a
// file that can't play, after two minutes for one that would run a billion seconds.
test.each<[string, string | undefined, number]>([
  ['is missing', undefined, 0],
  ['is broken', '{"fr":', 0],
  ['never ends', animation(1e9), 120_000],
])('an animation that %s holds nobody up', async (_, content, time) => {
  if (content) await write(own, content)
  await show(InBetweenCompliment, { ...speaking, complimentScreenMirrorboothFile: own })
  if (time) await expect.poll(() => document.querySelector('svg')).not.toBeNull()
  // Each look passes the time again, since a file shows itself missing or broken only after real
  // reading. One call is expected, however often the clock moves.
  const calls = async () => {
    await pass(time)
    return answer.mock.calls.length
  }
  await expect.poll(calls).toBe(1)
})
