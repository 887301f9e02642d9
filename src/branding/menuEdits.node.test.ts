/*
 * Checks what a tap on a row of the branding menus answers, without drawing anything. `press`
 * builds the default row for a key and runs the edit for it, and the tests compare the answer:
 * changes to store, a file to choose, a page to open or a sheet. For sheets they go on to `save`
 * or to the options on offer. The template row is called directly, with child nodes in place of a
 * default row.
 */
import { beforeEach, expect, test } from 'vitest'
import { defaultPreferences, setPreferences } from '../core/preferences.ts'
import type { Answer, Edits } from '../settings/page/editors.ts'
import { usual } from '../settings/page/editors.ts'
import { getDefaultRows, type SettingsItem } from '../settings/page/sections.ts'
import type { SheetOption } from '../ui/sheet/types.ts'
import { appEdits, mirrorEdits, templateEdits } from './menuEdits.ts'

// Rows and edits start from the same defaults in each test, whatever an earlier one left.
beforeEach(() => setPreferences(defaultPreferences))

const edits: Edits = { ...appEdits, ...mirrorEdits }

/** What a tap on the row leads to. */
function press(key: string, changes?: SettingsItem): Answer | undefined {
  // The changes replace whole fields of the default row, so a given `detail` takes the place of
  // all its nodes.
  const row = { ...getDefaultRows([key])[0], ...changes }
  // An edit under the row's own key goes first; without one the usual edit for the row's `option`
  // answers. 'button_design_hide_labels' has no entry of its own and takes the second way.
  return (edits[key] ?? usual[row.option ?? ''])?.(row, row.value, defaultPreferences)
}

test.each<[key: string, leadsTo: object]>([
  ['button_design_hide_labels', [{ key: 'button_design_hide_labels', val: true }]],
  ['app_branding_enable_attract_screen', [{ key: 'app_branding_enable_attract_screen', val: true }]],
  [
    'app_branding_event_logo',
    { file: { key: 'app_branding_event_logo', subtitle: 'Choose a logo in JPG or PNG of less than 2 MB' } },
  ],
  [
    'app_branding_app_gallery_background',
    { file: { key: 'gallery_background_screen', title: 'App Gallery Background' } },
  ],
  [
    'app_branding_sharing_background',
    { file: { key: 'sharing_background_screen', title: 'Sharing Screen Background' } },
  ],
  ['app_branding_app_background', { page: 'app_branding_app_background', title: 'App Background' }],
  ['app_branding_attract_screen_image', { page: 'app_branding_attract_screen', title: 'Attract Screen' }],
  [
    'app_branding_sharing_button_colors',
    { page: 'app_branding_sharing_button_colors', title: 'Sharing Button Colors' },
  ],
  ['mirrorbooth_ios_animation_only', [{ key: 'mirrorbooth_ios_animation_only', val: true }]],
  [
    'mirrorbooth_branding_event_logo',
    { file: { key: 'mirrorbooth_branding_event_logo', subtitle: 'Choose a logo in JPG or PNG of less than 2 MB' } },
  ],
  [
    'mirrorbooth_app_sharing_background',
    { file: { key: 'mirrorbooth_sharing_background_screen', title: 'Sharing Screen Background' } },
  ],
  ['mirrorbooth_app_background', { page: 'mirrorbooth_app_background', title: 'App Background' }],
  ['attract_screen_mirrorbooth_file', { page: 'attract_screen_mirrorbooth_file', title: 'Attract Screen' }],
  ['mirrorbooth_great_job_screen', { page: 'mirrorbooth_great_job_screen', title: 'Great Job' }],
])('%s leads to %o', (key, leadsTo) => {
  // Objects may have more fields than listed, but a list of changes must have exactly the listed
  // length.
  expect(press(key)).toMatchObject(leadsTo)
})

// The first choice leads to a page with the same key as the row that was pressed; only the second
// key differs.
test.each([
  ['app_branding_button_designs', 0, 'app_branding_button_designs', 'Session Buttons'],
  ['app_branding_button_designs', 1, 'app_branding_header_button_designs', 'Header Butons'],
  ['mirrorbooth_button_designs', 0, 'mirrorbooth_button_designs', 'Session Buttons'],
  ['mirrorbooth_button_designs', 1, 'mirrorbooth_header_button_designs', 'Header Butons'],
])('of %s choice %i leads to %s', (key, position, page, title) => {
  const answer = press(key)
  if (!answer || !('sheet' in answer)) throw new Error('no sheet')
  // `save` takes the title of the chosen option, and the same title becomes that of the page.
  const chosen = answer.sheet.iconList && answer.sheet.options[position]?.title
  expect(answer.save(chosen as never)).toEqual({ page, title, section: 'Button Designs' })
})

/**
 * What is offered when the event gives no usable voices, in this order.
 */
const voices = ['english-male', 'english-female', 'spanish-male', 'spanish-female']
// Only an object whose values are texts counts. Empty text, broken JSON, a list and an object with
// a nested object all fall back to the four voices.
test.each([
  ['{"german":"Deutsch","french":"Français"}', ['german', 'french']],
  ['', voices],
  ['{', voices],
  ['["english-male"]', voices],
  ['{"english-male":{}}', voices],
])('an event whose voices are %j offers %j', (values, offered) => {
  // The event delivers its voices as JSON text in a detail node with the key 'values'. The keys of
  // that object become the values of the options.
  const answer = press('mirrorbooth_voice_over_language', { detail: [{ key: 'values', values }] })
  if (!answer || !('sheet' in answer)) throw new Error('no sheet')
  const { title, options = [] } = answer.sheet
  expect([title, (options as SheetOption[]).map(({ value }) => value)]).toEqual(['Voice Over', offered])
})

/**
 * Only the beginning is fixed, so the rest of the text can change freely.
 */
const usualText = /^Access Kalvion Designer/
// Title and subtitle come as a pair: an event with its own title and no description has no
// subtitle. The text is replaced independently of them, as the last row shows.
test.each([
  [[], 'Manage Template', 'Manage your templates with Kalvion Designer', usualText],
  [[{ key: 'manage_template_title', title: 'Designs' }], 'Designs', undefined, usualText],
  [
    [{ key: 'manage_template_text', title: 'Ask Ana.' }],
    'Manage Template',
    'Manage your templates with Kalvion Designer',
    /^Ask Ana\.$/,
  ],
])('an event with %j has its own words about templates', (childs, title, subtitle, text) => {
  expect(templateEdits.manage_template?.({ childs }, undefined, defaultPreferences)).toMatchObject({
    sheet: { title, subtitle, value: expect.stringMatching(text) },
  })
})
