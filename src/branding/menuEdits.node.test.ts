import { beforeEach, expect, test } from 'vitest'
import { defaultPreferences, setPreferences } from '../core/preferences.ts'
import type { Answer, Edits } from '../settings/page/editors.ts'
import { usual } from '../settings/page/editors.ts'
import { getDefaultRows } from '../settings/page/sections.ts'
import { appEdits, templateEdits } from './menuEdits.ts'

beforeEach(() => setPreferences(defaultPreferences))

/** What a tap on the row leads to. */
function press(edits: Edits, key: string): Answer | undefined {
  const [row = {}] = getDefaultRows([key])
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
])('%s leads to %o', (key, leadsTo) => {
  expect(press(appEdits, key)).toMatchObject(leadsTo)
})

test.each([
  [0, 'app_branding_button_designs', 'Session Buttons'],
  [1, 'app_branding_header_button_designs', 'Header Butons'],
])('choice %i of the buttons with designs leads to %s', (position, page, title) => {
  const answer = press(appEdits, 'app_branding_button_designs')
  if (!answer || !('sheet' in answer)) throw new Error('no sheet')
  const chosen = answer.sheet.iconList && answer.sheet.options[position]?.title
  expect(answer.save(chosen as never)).toEqual({ page, title, section: 'Button Designs' })
})

const usualText = /^Access Kalvion Designer/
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
