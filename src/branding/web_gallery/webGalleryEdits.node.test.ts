import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { buildNodes, defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes, mapNodes } from '../../core/tree/settingsTree.ts'
import { parseEventDataValue } from '../../core/tree/settingValues.ts'
import { translateIfKey } from '../../i18n/i18n.ts'
import { usual } from '../../settings/page/editors.ts'
import { getPageSections, getValue } from '../../settings/page/sections.ts'
import { keepProtection, webGalleryEdits } from './webGalleryEdits.ts'

const shipped = buildNodes(defaultTree, translateIfKey, (node) => parseEventDataValue(node, true))
const askForPasscode = () => {}

/** What a tap on a row of the event leads to, whose row, or another one, may be changed. */
function tap(key: string, change: Partial<EventDataNode> = {}, changed = key) {
  const eventData = mapNodes(shipped, (node) => (node.key === changed ? { ...node, ...change } : node))
  const now: Preferences = { ...defaultPreferences, eventData }
  const [row] = getPageSections(
    listNodes(eventData).filter((node) => node.key === key),
    [key],
  ).flatMap(({ items }) => items)
  if (!row) throw new Error(`no row ${key}`)
  const edits = webGalleryEdits(askForPasscode)
  const edit = edits[key] ?? edits[row.option ?? ''] ?? usual[row.option ?? '']
  return edit?.(row, getValue(row), now)
}

function open(...row: Parameters<typeof tap>) {
  const answer = tap(...row)
  if (!answer || !('sheet' in answer)) throw new Error('no sheet')
  return { ...answer.sheet, confirm: (result: unknown) => answer.save(result as never) }
}

const chosen = (value: string) => ({ value, label: 'Tapped' })

test.each<[key: string, result: unknown, changes: Record<string, unknown>]>([
  ['tab_logo_gallery_name', '007', { tab_logo_gallery_name: '007' }],
  ['tab_social_whatsapp_link', '+34600123456', { tab_social_whatsapp_link: '+34600123456' }],
  ['tab_text_header_message', '', { tab_text_header_message: '' }],
  ['tab_text_not_found', 'a'.repeat(10_000), { tab_text_not_found: 'a'.repeat(10_000) }],
  ['tab_text_header_style', chosen('Oswald'), { tab_text_header_style: 'Oswald' }],
  ['tab_text_button_color', '#BA311B', { tab_text_button_color: '#BA311B' }],
  ['tab_text_header_size', '40', { tab_text_header_size: '40' }],
  ['tab_animation_transition_speed', '2.0', { tab_animation_transition_speed: '2.0' }],
  ['tab_layout_spacing', chosen('large'), { tab_layout_spacing: 'large' }],
  // Confirmed as it was opened.
  ['tab_layout_spacing', 'small', {}],
  ['tab_security_protection_mode', 'passcode', {}],
  [
    'tab_security_protection_mode',
    chosen('disabled'),
    { tab_security_protection_mode: 'disabled', tab_security_passcode: null },
  ],
  ['tab_security_protection_mode', chosen('email'), { tab_security_protection_mode: 'email' }],
])('%s: %j writes its setting', (key, result, changes) => {
  expect(open(key).confirm(result)).toEqual(Object.entries(changes).map(([key, val]) => ({ key, val })))
})

test('a passcode is asked for before the gallery is protected', () => {
  expect(open('tab_security_protection_mode').confirm(chosen('passcode'))).toBe(askForPasscode)
})

test.each([
  ['passcode', []],
  ['email', []],
  ['disabled', [{ key: 'tab_security_protection_mode', val: 'disabled' }]],
  [null, [{ key: 'tab_security_protection_mode', val: 'disabled' }]],
])('whoever closes the keypad of a gallery with the protection %j leaves it so', (value, changes) => {
  expect(keepProtection({ eventData: [{ key: 'tab_security_protection_mode', value }] })).toEqual(changes)
})

test.each([true, false])('the switches of the background stay opposite when one is %j', (value) => {
  const [repeated, filled] = ['tab_background_repeteable', 'tab_background_full_fill']
  for (const [key = '', other = ''] of [
    [repeated, filled],
    [filled, repeated],
  ])
    expect(tap(key, { value })).toEqual([
      { key, val: !value },
      { key: other, val: value },
    ])
})

const limits = (numbers: Record<string, number>) => ({
  detail: Object.entries(numbers).map(([key, number]) => ({ key, default: String(number) })),
})

test.each([
  ['tab_text_header_size', limits({ min: 0, max: 5 }), ['1', '2', '3', '4', '5']],
  ['tab_text_header_size', limits({}), ['1', '2', '3', '4', '5', '6', '7', '8', '9', '10']],
  ['tab_animation_transition_speed', {}, ['0.5', '1.0', '1.5', '2.0', '2.5', '3.0']],
  ['tab_animation_transition_speed', limits({ min: 1, max: 3, step: 1 }), ['1.0', '2.0', '3.0']],
  ['tab_animation_transition_speed', limits({ min: 1, max: 3 }), []],
])('the wheel of %s with %j offers %j', (key, row, options) => {
  expect(open(key, row).options).toEqual(options)
})

test.each([
  [1, '1.0'],
  [0.5, '0.5'],
  ['soon', ''],
])('a speed of %j starts the wheel at %j', (value, start) => {
  expect(open('tab_animation_transition_speed', { value }).value).toBe(start)
})

const offers = (key: string, values: unknown) => ({ detail: [{ key, values: JSON.stringify(values) }] })

test('all texts of a tab are offered the fonts and colours of its first', () => {
  const fonts = offers('default_files', { 1: { id: 'Oswald', name: 'Oswald' }, 2: null, 3: 'Inter' })
  for (const key of ['tab_text_header_style', 'tab_text_button_style'])
    expect(open(key, fonts, 'tab_text_header_style').options).toEqual([
      { value: 'default', label: 'Default' },
      { value: 'Oswald', label: 'Oswald' },
    ])
  const colors = (key: string, values: unknown, changed: string) =>
    open(key, offers('values', values), changed).colorSwatches
  expect(colors('tab_text_button_color', ['#123456', 5], 'tab_text_header_color')).toEqual(['#FFFFFF', '#123456'])
  expect(colors('tab_logo_typeface_color', { a: '#123456' }, 'tab_logo_typeface_color')).toEqual(['#FFFFFF', '#123456'])
  expect(colors('tab_text_button_color', 'red', 'tab_text_header_color')).toEqual(['#000000', '#FFFFFF'])
})

test('a list whose choices cannot be read has those of the booth', () => {
  const { options = [] } = open('tab_layout_default_grid', { detail: [{ key: 'values', values: '{' }] })
  expect(options).toHaveLength(3)
})
