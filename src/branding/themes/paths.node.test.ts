/*
 * Pins down how a theme's key becomes a path and which file is shown in the end. The first tests
 * cover folder names and the parts of a path that depend on orientation and language. Then files
 * are written to see the language fallback at work, and last comes the order in which backgrounds
 * are chosen. Paths are built from the stored preferences, so the language is set before they are
 * asked for.
 */
import { expect, test } from 'vitest'
import { KalvionSessionType } from '../../core/enums.ts'
import { findFile } from '../../core/media/ownFiles.ts'
import { defaultPreferences, type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import { t } from '../../i18n/i18n.ts'
import { write } from '../../platform/files.ts'
import { findSessionIcon } from '../../screens/main/chooser/sessionIcon.ts'
import { chooseThanks } from '../../sharing/thanks/chooseThanks.ts'
import { findAttract } from '../attract/chooseAttract.ts'
import { chooseBackground } from '../backgrounds/chooseBackground.ts'
import {
  attractScreen,
  countdownImage,
  customSessionIcon,
  customShareIcon,
  thankyouImage,
  themeName,
  themesFolder,
} from './paths.ts'

// The apostrophe can't be derived from the key: it stands before the "s" in one folder and after
// it in the other. A key that already has one must lead to the same folder.
test.each([
  ['mothers_day', "Mother's Day"],
  ["mother's_day", "Mother's Day"],
  ['teachers_day', "Teachers' Day"],
  ['wedding_1', 'Wedding 1'],
  ['default', 'Default'],
])('the theme %s lies in the folder %s', (theme, folder) => {
  expect(themeName(theme)).toBe(folder)
})

test('files of a theme follow the orientation and the language of the preferences', () => {
  // Only the first part of the language tag ends up in file names: `fr-FR` gives `_fr`.
  updatePreferences({ language: 'fr-FR' })
  const folder = "/kalvion/files/themes/Teachers' Day"
  // Countdown files carry the orientation but no language.
  expect(countdownImage('teachers_day', false)).toBe(`${folder}/Countdown/countdown_portrait.json`)
  expect(thankyouImage('teachers_day', true)).toBe(`${folder}/Thanks/thanks_landscape_fr.json`)
  expect(customSessionIcon('teachers_day', KalvionSessionType.photo)).toBe(`${folder}/Session/photo_fr.json`)
  // A session type or a sharing label without a file in the themes gives an empty path rather than
  // one that leads nowhere.
  expect(customSessionIcon('teachers_day', KalvionSessionType.mosaic)).toBe('')
  expect(customShareIcon('teachers_day', t('SHARE_QR'), t)).toBe(`${folder}/Sharing/qr_fr.json`)
  expect(customShareIcon('teachers_day', 'Fax', t)).toBe('')
})

test('where a theme lacks the language, its English files show', async () => {
  const theme = 'fiesta'
  updatePreferences({ language: 'pt-BR', appBrandingAppThemesThankYou: theme })
  const folder = `${themesFolder}/Fiesta`
  const [photo, start, thanks] = ['Session/photo', 'Extras/touchtostart_portrait', 'Thanks/thanks_portrait']
  // Only the `_en` files exist at first, while the preferences ask for `pt`.
  await Promise.all([photo, start, thanks].map((name) => write(`${folder}/${name}_en.json`, '{}')))
  // Goes through three different finders, since each of them has to fall back to English by
  // itself.
  const find = async () =>
    await Promise.all([
      findSessionIcon(customSessionIcon(theme, KalvionSessionType.photo)),
      findAttract(attractScreen(theme, false)),
      findFile(chooseThanks(readPreferences(), false)),
    ])
  expect(await find()).toEqual([photo, start, thanks].map((name) => `${folder}/${name}_en.json`))
  // As soon as the file in the guests' own language exists, it wins over the English one. The
  // search runs anew and must not stick to its earlier answer.
  await write(`${folder}/${photo}_pt.json`, '{}')
  expect((await find())[0]).toBe(`${folder}/${photo}_pt.json`)
})

/**
 * Both backgrounds are set, so only `mirrorBoothEnabled` decides between them.
 */
const mirror = { mirrorboothAppBackgroundImage: '/m.jpg', appBrandingAppBackgroundImage: '/a.jpg' }
// A bare file name is looked up in the event's folder, while an absolute path or a web address
// stays as it is. A theme comes into play without an own picture, and the built-in background
// without either.
test.each<[Partial<Preferences>, string]>([
  [{ ...mirror, mirrorBoothEnabled: true }, '/m.jpg'],
  [{ ...mirror, mirrorBoothEnabled: false }, '/a.jpg'],
  [{ appBrandingAppBackgroundImage: 'a.jpg', folderName: 'party' }, '/kalvion/files/event/party/a.jpg'],
  [{ appBrandingAppBackgroundImage: 'https://a.example/a.jpg', drovanaStationMode: true }, 'https://a.example/a.jpg'],
  [{ appBrandingAppThemesLanding: 'wedding_2' }, '/kalvion/files/themes/Wedding 2/Backgrounds/main_portrait.json'],
  [{}, 'built-in'],
])('%j shows %s', (branding, shown) => {
  // The second argument is false for portrait, hence `main_portrait.json` for the theme.
  expect(chooseBackground({ ...defaultPreferences, ...branding }, false)).toBe(shown)
})
