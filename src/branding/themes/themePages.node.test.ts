/*
 * Checks the two theme tables from the tick to the tile. Chosen and stored themes go through
 * toChanges, which must give one change for each setting of the table, and isSameTheme must
 * recognise a theme however the preferences spell it. The last test puts entries into the folder
 * of the mirror themes and reads them back through the table's own list.
 */
import { expect, test } from 'vitest'
import { mirrorThemes } from '../../booth/mirror/paths.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { makeFolder, write } from '../../platform/files.ts'
import { isSameTheme, type ThemeTable, themePages, toChanges } from './themePages.ts'

const { app_branding_app_themes: app, mirrorbooth_app_themes: mirror } = themePages

test.each<[string, ThemeTable, string | undefined, Partial<Preferences>, string[]]>([
  ['a theme', app, 'wedding_2', {}, ['wedding_2', 'wedding_2', 'wedding_2', 'wedding_2']],
  ['a name of three words', mirror, 'new_years eve', {}, ['new_years_eve']],
  ['the built-in look', app, '', { appBrandingAppThemesLanding: 'wedding_2' }, ['', '', '', '']],
  ['the built-in look of a mirror, which has a name', mirror, '', {}, ['default']],
  ['that of one that has never chosen', mirror, undefined, {}, ['default']],
  [
    'what is stored',
    app,
    undefined,
    { appBrandingAppThemesLanding: 'wedding_2', appBrandingAppThemesCountdown: 'none' },
    ['wedding_2', '', '', ''],
  ],
])('the tick writes %s', (_, table, chosen, stored, written) => {
  const changes = toChanges(table, { ...defaultPreferences, ...stored }, chosen)
  // The expected texts stand in the order of the table's settings, so the index pairs each with
  // its key.
  expect(changes).toEqual(Object.keys(table.settings).map((key, index) => ({ key, val: written[index] })))
})

// Both sides lose their apostrophes, and blanks and hyphens become underscores: "Mother's Day" and
// 'mothers_day' both end as mothers_day.
test.each([
  ["Mother's Day", "mother's_day", true],
  ["Mother's Day", 'mothers_day', true],
  ['New Years Eve', 'new_years eve', true],
  ['New Years Eve', 'new_years_eve', true],
  ['Semi-Final', 'semi-final', true],
  ['Wedding 2', 'wedding_1', false],
  ['', 'default', true],
  ['Wedding 2', null, false],
  ['', null, true],
])('the tile "%s" is marked for %s: %s', (title, theme, marked) => {
  expect(isSameTheme(title, theme)).toBe(marked)
})

test('what an archive leaves behind is no theme', async () => {
  await makeFolder(`${mirrorThemes}/__MACOSX`)
  await makeFolder(`${mirrorThemes}/Neon`)
  await write(`${mirrorThemes}/temp.zip`, 'PK torn')
  // __MACOSX is dropped for its name and temp.zip for not being a folder, which leaves Neon.
  expect(await mirror.pack.list()).toEqual([{ title: 'Neon' }])
})
