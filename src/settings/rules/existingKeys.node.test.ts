/*
 * Checks which rows a page may show and which the search may lead to, for different stored
 * preferences. The functions under test read the preferences from the store themselves, so each
 * test has to write its record first and leaves it there for the next one. A page is compared as a
 * string of signs, which pins the number and the order of its rows as well as what is hidden.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { MMKV_PREFERENCES } from '../../core/storageKeys.ts'
import { writeJson } from '../../core/store.ts'
import { getExistingKeys, getSearchableKeys } from './existingKeys.ts'

/** One sign for each row: "+" for one that is shown, "-" for a hidden one. */
const signs = (page: string) =>
  getExistingKeys(page)
    .map((key) => (key ? '+' : '-'))
    .join('')

// The signs depend on the table of pages, so a row added there changes a string here. Of the three
// AI cases, true and false each show one half, and undefined shows both: what nobody has decided
// hides nothing. An unknown page gives no rows, and neither does "constructor", a name that a
// plain object would find on its prototype.
test.each<[page: string, shown: string, stored?: Partial<Preferences>]>([
  ['menu_sessions', '++++++++++++--++'],
  ['menu_tv_functions', `+${'-'.repeat(43)}`],
  ['menu_bluetooth_methods', '+++++----------'],
  ['menu_photo_mosaic', '++++++++++---------------'],
  ['menu_photo_mosaic', '++++++++++++++-----------', { mosaicLayoutFitImage: false }],
  ['menu_photo_ai', '+++++----'],
  ['menu_photo_ai', '-----++++', { peAiBasicEnabled: false }],
  ['menu_photo_ai', '+++++++++', { peAiBasicEnabled: undefined }],
  ['menu_print', '+-------------'],
  ['menu_print', '----------++++', { printingSelectorPrint: true }],
  ['menu_video_outputs', '--++', { videoCustomSize: true }],
  ['menu_offline_sharing', '++++++---', { activateDrovana: true }],
  ['menu_offline_sharing', '+++++++++', { activateDrovana: true, drovanaDeviceIP: '10.0.0.2:8080' }],
  ['menu_offline_sharing', '+++++++++', { activateDrovana: true, drovanaDeviceIP: undefined }],
  ['menu_device_sharing_methods', '++++++++++++-----', { country: 'US' }],
  ['menu_device_sharing_methods', '+++++++++++++++++', { country: 'DE' }],
  ['menu_device_sharing_methods', '+++++++++++++++++', { disclaimerAllFunctions: true }],
  ['no_page', ''],
  ['constructor', ''],
])('%s shows %s with %j', (page, shown, stored = {}) => {
  writeJson(MMKV_PREFERENCES, { ...defaultPreferences, ...stored })
  expect(signs(page)).toBe(shown)
})

test('without a record every row is shown, but nobody has asked for consent', () => {
  // Clears the record that an earlier case wrote. The consent rows still hide, because their rule
  // gives a real false where a bare field would give undefined.
  writeJson(MMKV_PREFERENCES, undefined)
  expect(signs('menu_sessions')).toBe('+'.repeat(16))
  expect(signs('menu_tv_functions')).toBe('+'.repeat(44))
  expect(signs('menu_device_sharing_methods')).toBe('++++++++++++-----')
})

test('the search leaves out what is switched off, unless another page shows it', () => {
  // null is the case between on and off: the page hides the row for it, but the search drops a
  // group only for an exact false.
  writeJson(MMKV_PREFERENCES, { ...defaultPreferences, multiVideo: null })
  const keys = getSearchableKeys()
  expect(keys.has('pe_ai_basic_enabled')).toBe(true)
  expect(keys.has('pe_ai_auto_start')).toBe(false)
  // What lies in another tab of the mosaic is only a tap away; what the television doesn't show now is off.
  expect(keys.has('mosaic_export_data')).toBe(true)
  expect(keys.has('mosaic_layout_positioning_x')).toBe(false)
  expect(keys.has('standby_tv_vertical')).toBe(false)
  expect(keys.has('tv_functions_standby')).toBe(true)
  // Neither on nor off.
  expect(keys.has('multi_video_auto_skip')).toBe(true)
  // The same record, seen from the page: the last row is hidden although the search still finds
  // it.
  expect(signs('menu_video_functions')).toMatch(/-$/)
})
