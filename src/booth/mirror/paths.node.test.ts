/*
 * Checks which recording is named for a line, and when the booth stays silent. No files are
 * touched: spokenLine only builds a path from the settings and a random number, which is fixed
 * here.
 */
import { afterEach, expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { setRandom } from '../../core/values/random.ts'
import { type SpokenLine, spokenLine } from './paths.ts'

afterEach(() => setRandom())

/**
 * A booth that speaks. Each row's settings are laid over these, so a row names only what differs.
 */
const speaking = {
  mirrorBoothEnabled: true,
  mirrorboothVoiceOverAnimations: true,
  mirrorboothVoiceOverLanguage: 'english-female',
}

// In the last row the experience booth is on, but without a mirror booth that lets only the
// countdown speak.
test.each<[SpokenLine, Partial<Preferences>, string | undefined]>([
  ['strikeAPose', {}, 'Strike a pose/Before-capture-en-female-7.mp3'],
  [
    'compliment',
    { mirrorboothVoiceOverLanguage: 'spanish-male' },
    'Photo transition animations/Inbetween-es-male-7.mp3',
  ],
  ['thanks', {}, 'Thank you/Thank-you-en-female.mp3'],
  ['thanks', { mirrorboothVoiceOverLanguage: 'german-male' }, undefined],
  ['thanks', { mirrorboothVoiceOverLanguage: '' }, undefined],
  ['thanks', { mirrorboothVoiceOverAnimations: null }, undefined],
  ['thanks', { mirrorBoothEnabled: false, experienceBoothEnabled: true }, undefined],
])('%s with %j is said in %s', (line, settings, file) => {
  // The middle of the range gives 7 of 12. "Thank you" has a single recording and so no number.
  setRandom(() => 0.5)
  const path = file && `/kalvion/files/mirrorbooth/audios/${file}`
  expect(spokenLine(line, { ...defaultPreferences, ...speaking, ...settings })).toBe(path)
})
