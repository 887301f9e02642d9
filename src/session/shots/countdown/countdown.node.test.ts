/*
 * Checks the countdown's rules as functions of the preferences: the marks above it, the films to
 * try, the sound for a count and whether the way out closes. Each row overrides a few defaults and
 * states the result, so no screen, file or clock is involved.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import { chooseCountdown, closesWayOut, countBubbles, getCountdownSound } from './countdown.ts'

// A single clip has no marks, as there is nothing to tell apart. Empty, cut-off and null text give
// 0 as well, instead of an exception.
test.each([
  ['[{"recordTime":3},{"recordTime":5}]', 2],
  ['[{"recordTime":3}]', 0],
  ['', 0],
  ['[{"recordTime":', 0],
  ['null', 0],
])('a video with the clips %j has %i marks above its countdown', (videoExtraClips, marks) => {
  expect(countBubbles('video', 1, { ...defaultPreferences, multiVideo: true, videoExtraClips })).toBe(marks)
})

const mirror = { mirrorBoothEnabled: true }
const experience = {
  experienceBoothEnabled: true,
  experienceSessionData: { key: 'glam_me_up' } as Preferences['experienceSessionData'],
}
/**
 * Portrait on purpose: mirror themes are expected with this file even though the test below asks
 * for landscape.
 */
const ofMirror = (theme: string) => `/kalvion/files/mirrorbooth/themes/${theme}/Countdown/countdown_portrait.json`

// The order is the order of trying. With a mirror or an experience there are three places: the
// experience's film, the mirror's own file, the mirror theme's film; null marks a place without
// one. Otherwise there is a single candidate, and the operator's file, even an empty one,
// displaces the theme's.
test.each<[Partial<Preferences>, ReturnType<typeof chooseCountdown>]>([
  [{ appBrandingAppThemesCountdown: 'neon' }, ['/kalvion/files/themes/Neon/Countdown/countdown_landscape.json']],
  [{ appBrandingAppThemesCountdown: 'neon', countdownFile: 'own.json' }, ['own.json']],
  [{ appBrandingAppThemesCountdown: 'neon', countdownFile: '' }, ['']],
  [{ ...mirror, countdownFile: 'own.json' }, [null, null, ofMirror('Default')]],
  [
    { ...mirror, countdownMirrorboothFile: ['a.mp4', 'b.mp4'], mirrorboothAppThemesLanding: 'neon' },
    [null, ['a.mp4', 'b.mp4'], ofMirror('Neon')],
  ],
  [
    experience,
    ['/kalvion/files/experiencebooth/experiences/Glam Me Up/theme/Countdown/countdown.json', null, ofMirror('Default')],
  ],
])('with %j the countdown is the first of %j that plays', (settings, choices) => {
  expect(chooseCountdown({ ...defaultPreferences, ...settings }, true)).toEqual(choices)
})

const beeps = { beepSounds: true }
const voice = { mirrorboothVoiceOverAnimations: true, mirrorboothVoiceOverLanguage: 'spanish-female' }
/**
 * The language setting 'spanish-female' turns into 'es-female' in the file name, followed by the
 * count.
 */
const spoken = (count: number) => `/kalvion/files/mirrorbooth/audios/Countdown/Countdown-es-female-${count}.mp3`

// A count of 0.5 sounds like the last second. The voice replaces the beeps just for a mirror or an
// experience, and then the way out stays open at 1. A language that isn't known gives silence, not
// a beep. The first row shows that the way out closes at 1 even without sounds.
test.each<[Partial<Preferences>, number, string | undefined, boolean]>([
  [{}, 1, undefined, true],
  [beeps, 2, '/kalvion/assets/sounds/CountdownBeepSingle.wav', false],
  [beeps, 1, '/kalvion/assets/sounds/CountdownBeepMultiple.wav', true],
  [beeps, 0.5, '/kalvion/assets/sounds/CountdownBeepMultiple.wav', true],
  [{ ...beeps, ...voice }, 1, '/kalvion/assets/sounds/CountdownBeepMultiple.wav', true],
  [{ ...beeps, ...voice, ...mirror }, 2, spoken(2), false],
  [{ ...beeps, ...voice, ...mirror }, 1, spoken(1), false],
  [{ ...beeps, ...voice, ...experience }, 1, spoken(1), false],
  [{ ...beeps, ...voice, ...mirror, mirrorboothVoiceOverLanguage: 'klingon' }, 1, undefined, false],
])('with %j guests of a video hear at %d: %s; the way out closes: %s', (settings, count, sound, closes) => {
  const preferences = { ...defaultPreferences, ...settings }
  expect(getCountdownSound(count, preferences)).toBe(sound)
  expect(closesWayOut('video', count, preferences)).toBe(closes)
  // A photo keeps its way out in every row, whatever the count.
  expect(closesWayOut('photo', count, preferences)).toBe(false)
})
