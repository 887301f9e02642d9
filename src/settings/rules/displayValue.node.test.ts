/*
 * Checks the text that a settings row shows at its end, first for rows that carry their value
 * themselves, then for rows whose text comes from the preferences. All cases go through one
 * helper, which lays a few changes over the default preferences, so an expectation may rest on a
 * default that the case doesn't mention. The last test passes no preferences at all and therefore
 * calls getDisplayValue directly.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { SettingsItem } from '../page/sections.ts'
import type { RowContext } from './context.ts'
import { getDisplayValue } from './displayValue.ts'

/**
 * The item's value and the preferences are separate sources: a change to the preferences doesn't
 * reach item.value, and which of them counts depends on the rule of the key.
 */
const show = (item: SettingsItem, changes: Partial<Preferences> = {}, context: RowContext = {}) =>
  getDisplayValue(item, context, { ...defaultPreferences, ...changes })

/**
 * The step below 1 is what makes a whole 3 read "3.0 s"; with a step of 1 the same value reads "3
 * s".
 */
const wheel = { option: 'dialpicker', valueType: 's', step: 0.5 }
/**
 * The list holds Germany alone, so that NL can stand for a code without a label, which is shown as
 * a word: "Nl".
 */
const countries = { key: 'country', detail: [{ key: 'countries', values: '{"DE":"Germany"}' }] }

// A null value and a missing one differ: null reads as 0, or as the minimum where that is higher,
// while a missing one falls back to the minimum on the wheel and to the default in the number
// field. Further down, broken JSON in the choices or in the value must not throw but lead to a
// plain word or an empty text.
test.each<[unknown, SettingsItem]>([
  [3, { value: 3, default: 5 }],
  ['1 secs', { option: 'dialpicker', minValue: 1, default: 5, valueType: 'secs' }],
  ['5 secs', { option: 'input_number', minValue: 1, default: 5, valueType: 'secs' }],
  ['3.0 s', { ...wheel, value: 3 }],
  ['2.5 s', { ...wheel, value: 2.5 }],
  ['0 s', { ...wheel, value: 0 }],
  ['0 s', { ...wheel, value: null, minValue: -50, default: 5 }],
  ['0 px', { option: 'input_number', value: null, minValue: 0, default: 13, valueType: 'px' }],
  ['1 s', { ...wheel, value: null, minValue: 1, step: 1 }],
  ['3 s', { ...wheel, value: 3, step: 1 }],
  [undefined, { valueType: 's' }],

  ['Uploaded', { option: 'file', value: 'logo.png' }],
  ['None', { option: 'file', value: '[]' }],
  ['None', { option: 'file', default: 'logo.png' }],

  ['Germany', { ...countries, value: 'DE' }],
  ['Nl', { ...countries, value: 'NL' }],
  [undefined, { ...countries, default: 'DE' }],
  ['Dark blue', { key: 'app_theme', value: 'DARK_blue', detail: [{ values: 'no JSON' }] }],
  ['Nobody', { key: 'printing_selector_print_connection_type', detail: [{ values: '{"none":"Nobody"}' }] }],

  ['Baja', { key: 'video_stabilisation', value: 'low', detail: [{ values: '{"off":"Apag.","low":"Baja"}' }] }],
  ['Text and_icon', { key: 'tab_layout_button_display', value: 'text_AND_icon' }],
  ['On -> Off', { key: 'bt_default_trigger_mode', value: 'on_off' }],
  ['High', { key: 'bt_achha_speed' }],
  ['Super Slow', { key: 'bt_achha_speed', value: 'super_slow' }],
  ['Reverse', { key: 'bt_achha_direction' }],

  ['ab12', { key: 'mosaic_layout_overlay', value: '{"preview":"ab12"}' }],
  ['12', { key: 'mosaic_layout_overlay', value: '{"preview":12}' }],
  ['', { key: 'mosaic_layout_overlay', value: 'no JSON' }],
  ['Small', { key: 'icon_sizes', value: 50 }],
  ['Default', { key: 'icon_sizes', value: '100' }],
  ['Passcode', { key: 'app_protection_mode', value: 'passcode' }],
  ['English male', { key: 'mirrorbooth_voice_over_language', value: 'english-male' }],
  ['', { key: 'idle_lock_screen_pin', value: '0815' }],
])('%j is shown for %j', (shown, item) => {
  expect(show(item)).toEqual(shown)
})

// These items have nothing but a key, so what is shown can come only from the preferences or from
// a fallback. The pair for the great job screen makes sure that an empty list and the text "[]"
// both count as no file.
test.each<[unknown, string, Partial<Preferences>]>([
  ['25 MB', 'video_target_max_size', { videoTargetMaxSize: 25 }],
  ['', 'video_target_max_size', { videoTargetMaxSize: 0 }],
  ['Uploaded', 'show_both_tv_advertisement', { showBothTvAdvertisementFile: 'a.mp4' }],
  ['None', 'show_both_tv_advertisement', { showBothTvAdvertisementFile: '' }],
  ['Default', 'app_branding_event_logo', { appBrandingEventLogo: 'logo.png' }],
  ['Uploaded', 'app_branding_app_background', { appBrandingAppBackgroundImage: 'sky.png' }],
  ['Wedding 1', 'app_branding_app_themes', { appBrandingAppThemesLanding: 'wedding_1' }],
  ['Mothers day', 'mirrorbooth_app_themes', { mirrorboothAppThemesLanding: 'mothers_day' }],
  ['Default', 'mirrorbooth_app_themes', {}],
  ['Default', 'mirrorbooth_voice_over_language', {}],
  ['Uploaded', 'mirrorbooth_great_job_screen', { greatJobScreenMirrorboothFile: ['a.mp4', 'b.json'] }],
  ['', 'mirrorbooth_great_job_screen', { greatJobScreenMirrorboothFile: [] }],
  ['', 'mirrorbooth_great_job_screen', { greatJobScreenMirrorboothFile: '[]' }],
  ['↑1 ↓0 ←0 →4', 'printing_selector_quenvar_margin', marginsOf(1, 4)],
  [true, 'disclaimer_all_functions', { country: 'DE' }],
  [undefined, 'disclaimer_all_functions', { country: 'US' }],
])('%j is shown for %s with %j', (shown, key, preferences) => {
  expect(show({ key }, preferences)).toEqual(shown)
})

/**
 * Bottom and left are left to the defaults, which is where the zeros in the expected "↑1 ↓0 ←0 →4"
 * come from.
 */
function marginsOf(top: number, right: number): Partial<Preferences> {
  return { printingSelectorQuenvarMarginTop: top, printingSelectorQuenvarMarginRight: right }
}

test('the language is the one that the booth speaks, whatever the event says', () => {
  // The row's own value says English, so the test fails if the rule reads it instead of the
  // preferences.
  const row = { key: 'language', value: 'en', detail: [{ values: '{"en":"English","fr":"Français"}' }] }
  expect(show(row, { language: 'fr' })).toBe('Français')
  expect(show(row, { language: 'fr-FR' })).toBe('Français')
})

test('fonts have the names that the page knows', () => {
  const fonts = [{ value: '7', label: 'Lora' }]
  const font = (value?: string) => show({ key: 'tab_text_button_style', value }, {}, { fonts })
  // An id that the page doesn't know stays visible as it is, while a missing value and "default"
  // share one name.
  expect([font('7'), font('8'), font('default'), font()]).toEqual(['Lora', '8', 'Default', 'Default'])
})

test('without a record nothing is set', () => {
  const keys = ['app_branding_app_background', 'app_branding_app_themes', 'printing_selector_quenvar_margin']
  // Arrows without numbers show that a missing margin isn't taken for 0.
  expect(keys.map((key) => getDisplayValue({ key }, {}, undefined))).toEqual(['Default', 'Default', '↑ ↓ ← →'])
})
