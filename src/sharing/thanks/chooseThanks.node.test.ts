/*
 * Checks the order in which chooseThanks offers files, together with findFile, which picks from
 * them what is really on the disk. The files are written once before all cases, and each case lays
 * its own settings over the default preferences. A source that should be passed over simply has no
 * file here, such as the wedding theme, gone.mp4 or the safari experience.
 */
import { beforeAll, expect, test } from 'vitest'
import { findFile } from '../../core/media/ownFiles.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { externalFiles, write } from '../../platform/files.ts'
import { chooseThanks } from './chooseThanks.ts'

const own = 'resources/own.png'
const themes = { party: 'themes/Party/Thanks/thanks_landscape_en.json', default: theme('Default'), neon: theme('Neon') }
const disco = 'experiencebooth/experiences/Disco/theme/Thanks/thanks.json'
/**
 * A function declaration is hoisted, which is why the themes above can already call it.
 */
function theme(name: string) {
  return `mirrorbooth/themes/${name}/Thanks/thankyou.json`
}

beforeAll(() =>
  Promise.all([own, disco, ...Object.values(themes)].map((file) => write(`${externalFiles}/${file}`, ''))),
)

const mirror = { mirrorBoothEnabled: true }
const experience = (key: string) => ({
  experienceBoothEnabled: true,
  experienceSessionData: { key } as ExperienceSessionData,
})
const uploaded = `${externalFiles}/${own}`
/**
 * Names a file that getOwnFiles doesn't count as present yet. chooseThanks then drops the last
 * choice, the default theme, unless mirrorboothAppThemesLanding is set: with 'neon' the list stays
 * whole and the neon file is found.
 */
const onItsWay = '[{"filename":"own.png"}]'

test.each<[string, Partial<Preferences>, string]>([
  ['nothing', {}, ''],
  ['the operator’s file', { thankYouScreen: uploaded, appBrandingAppThemesThankYou: 'party' }, own],
  ['the theme’s', { appBrandingAppThemesThankYou: 'party' }, themes.party],
  ['no theme’s that is missing', { appBrandingAppThemesThankYou: 'wedding' }, ''],
  [
    'a mirror’s own theme',
    { ...mirror, thankYouScreen: uploaded, appBrandingAppThemesThankYou: 'party' },
    themes.default,
  ],
  ['the chosen mirror theme’s', { ...mirror, mirrorboothAppThemesLanding: 'neon' }, themes.neon],
  ['the operator’s in a mirror', { ...mirror, thankScreenMirrorboothFile: [uploaded] }, own],
  ['nothing in a mirror while that is on its way', { ...mirror, thankScreenMirrorboothFile: onItsWay }, ''],
  [
    'a chosen theme’s meanwhile',
    { ...mirror, thankScreenMirrorboothFile: onItsWay, mirrorboothAppThemesLanding: 'neon' },
    themes.neon,
  ],
  ['the mirror’s theme when that is gone', { ...mirror, thankScreenMirrorboothFile: 'gone.mp4' }, themes.default],
  ['the experience’s', { ...mirror, ...experience('disco'), thankScreenMirrorboothFile: uploaded }, disco],
  [
    'the mirror’s for an experience without one',
    { ...experience('safari'), thankScreenMirrorboothFile: uploaded },
    own,
  ],
])('guests are thanked by %s', async (_, settings, file) => {
  const found = await findFile(chooseThanks({ ...defaultPreferences, ...settings }, true))
  // The folder is put in front only where a case expects a file.
  expect(found).toBe(file && `${externalFiles}/${file}`)
})
