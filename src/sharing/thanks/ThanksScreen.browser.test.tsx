/*
 * Renders the thanks in a browser, first the Thanks view alone and then the whole screen inside a
 * StackView. The screen tests go through open(), which sets the preferences before the route is
 * pushed, because ThanksScreen keeps those it finds when it mounts. With the clock's speed at 0,
 * pass() then takes time to one millisecond before the expected end, and over it.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { collectScreens } from '../../app/collectScreens.ts'
import { StackView } from '../../app/StackView.tsx'
import { pass, setSpeed } from '../../core/clock.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../core/preferences.ts'
import { assetPath, externalFiles, write } from '../../platform/files.ts'
import { getEntries, getRoute, push } from '../../shell/navigation.ts'
import { emptyScreens } from '../../test/emptyScreens.ts'
import { Thanks } from './Thanks.tsx'

const film = assetPath('videos/default_attractscreen_wide.mp4')
const words = page.getByText('See you on the next one!')
const video = () => document.querySelector('video')

test.each([
  [undefined, 'cover', true],
  ['experience', 'cover', false],
  ['mirror', 'contain', false],
] as const)('a film thanks guests once and in silence (booth: %s)', async (booth, objectFit, hasBackground) => {
  await render(<Thanks file={film} booth={booth} />)
  await expect.poll(video).toMatchObject({ muted: true, loop: false })
  expect(getComputedStyle(video() as Element)).toMatchObject({ objectFit })
  if (hasBackground) await expect.poll(() => document.querySelector('img')).toBeTruthy()
  else expect(document.querySelector('img')).toBeNull()
})

test('guests read thanks in place of a file that can’t be played, except in a mirror', async () => {
  const broken = `${externalFiles}/broken.mp4`
  // Plain text under a film's name makes the video fail, and that failure is what brings up the
  // words.
  await write(broken, 'no film')
  const { rerender } = await render(<Thanks file={broken} />)
  await expect.element(words).toBeVisible()
  await rerender(<Thanks file="" booth="mirror" />)
  await expect.element(words).not.toBeInTheDocument()
})

async function open(settings: Partial<Preferences>) {
  setSpeed(0)
  setPreferences({ ...defaultPreferences, eventID: 7, ...settings })
  push('Thanks', { sessionType: KalvionSessionType.boomerang })
  // The empty screens are spread last and so replace the collected ones: leaving for Main or
  // Session starts nothing real.
  await render(<StackView screens={{ ...collectScreens(), ...emptyScreens('Landingscreen', 'Main', 'Session') }} />)
}

// The wait is one second longer than timeoutThanks, so 5 gives 6 seconds. 0 falls back to the
// default, and the 13 seconds expected for it stand for a default of 12.
test.each<[string, Partial<Preferences>, number, object]>([
  ['the main screen', { timeoutThanks: 5 }, 6, { name: 'Main' }],
  ['the main screen without a time-out', { timeoutThanks: 0 }, 13, { name: 'Main' }],
  [
    'the next session',
    { timeoutThanks: 5, motionTrigger: true },
    6,
    { name: 'Session', params: { sessionType: KalvionSessionType.boomerang, reloadSession: true } },
  ],
  [
    'the choice of experiences',
    { timeoutThanks: 5, motionTrigger: true, experienceBoothEnabled: true },
    6,
    { name: 'Main' },
  ],
  [
    'the main screen when the television has thanked',
    { timeoutThanks: 5, exScreenPhotoSessionInProgress: true },
    3,
    { name: 'Main' },
  ],
])('thanks end in %s', async (_, settings, seconds, next) => {
  await open({ useQrToStart: true, qrToStartData: { email: 'emma@example.com' }, ...settings })
  // The code is cleared in the screen's mount effect, so this also makes sure that the screen is
  // there before time moves.
  await expect.poll(() => readPreferences().qrToStartData).toBeNull()
  await pass(seconds * 1000 - 1)
  expect(getRoute()).toBe('Thanks')
  await pass(1)
  // The thanks may still be in the list while they fade, so the last entry that isn't leaving is
  // the one that counts.
  expect(getEntries().findLast(({ phase }) => phase !== 'leaving')).toMatchObject(next)
  expect(readPreferences().exScreenPhotoSessionInProgress).toBe(false)
})

test('thanks end, too, when the television says nothing', async () => {
  await open({ timeoutThanks: 5, exScreenPhotoSessionInProgress: true })
  await pass(1000)
  // The screen goes on with the preferences of its mount, so this doesn't shorten its wait: 6
  // seconds for the time-out of 5 and 3 of LONGEST_THANKS make the 9 that pass here.
  updatePreferences({ exScreenPhotoSessionInProgress: false })
  await pass(7999)
  expect(getRoute()).toBe('Thanks')
  await pass(1)
  expect(getRoute()).toBe('Main')
})

test('a mirror booth says thanks, and falls silent with its screen', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  const pause = vi.spyOn(HTMLMediaElement.prototype, 'pause')
  await open({
    mirrorBoothEnabled: true,
    mirrorboothVoiceOverAnimations: true,
    mirrorboothVoiceOverLanguage: 'spanish-male',
  })
  // The contexts are the elements on which play() was called. The array must match in length too,
  // so a second sound would fail the test.
  await expect.poll(() => play.mock.contexts).toMatchObject([{ src: expect.stringMatching(/Thank-you-es-male\.mp3$/) }])
  expect(pause).not.toHaveBeenCalled()
  await pass(13_000)
  await expect.poll(() => pause.mock.calls.length).toBe(1)
})
