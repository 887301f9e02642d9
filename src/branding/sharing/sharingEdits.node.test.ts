/*
 * Checks which settings a reset clears on each of the four sharing pages, and how the colour sheet
 * is labelled. The expected keys are spelled out here, while `resetOf` and `sharingEdits` derive
 * theirs from the shipped pages, so a changed page shows up as a difference.
 */
import { expect, test } from 'vitest'
import { defaultPreferences } from '../../core/preferences.ts'
import { resetOf, sharingEdits } from './sharingEdits.ts'

const designs = ['button_design_cancel', 'button_design_next']
const methods = ['qr', 'sms', 'whatsapp', 'email', 'general', 'print', 'airdrop']
const colors = [
  'cancel_button_bg',
  'cancel_button_icon',
  'next_button_bg',
  'next_button_icon',
  'share_button_bg',
  'share_button_icon',
  'share_text_color',
]

// The prefixes aren't uniform: the booth's cancel and next designs have none, while those of the
// mirror booth start with `mirrorbooth_`.
test.each([
  ['app_branding_sharing_button_designs', [...designs, ...methods.map((name) => `app_branding_share_button_${name}`)]],
  ['app_branding_sharing_button_colors', colors.map((name) => `app_branding_${name}`)],
  [
    'mirrorbooth_sharing_button_designs',
    [...designs.map((name) => `mirrorbooth_${name}`), ...methods.map((name) => `mirrorbooth_share_button_${name}`)],
  ],
  ['mirrorbooth_sharing_button_colors', colors.map((name) => `mirrorbooth_${name}`)],
])('a reset of %s clears its own settings', (page, keys) => {
  // The order counts too, since `toEqual` compares arrays place by place.
  expect(resetOf(page)).toEqual(keys.map((key) => ({ key, val: '' })))
})

test.each([
  ['app_branding', 'cancel_button_icon', 'Cancel Button', 'Icon Color'],
  ['app_branding', 'next_button_bg', 'Finished Button', 'Background Color'],
  ['mirrorbooth', 'share_text_color', 'Share Buttons', 'Text Color'],
])('the sheet for the color %s_%s names its button', (booth, name, title, subtitle) => {
  const key = `${booth}_${name}`
  const edit = sharingEdits(`${booth}_sharing_button_colors`).color_picker
  // The row arrives with the title "Farbe", yet the sheet must show the titles of the shipped
  // page, found by the row's key.
  expect(edit?.({ key, title: 'Farbe' }, '#204060', defaultPreferences)).toMatchObject({
    sheet: { title, subtitle, value: '#204060' },
  })
})
