/*
 * Tables of inputs and expected results pin down how setting texts become booleans, numbers, texts
 * or null, for whole nodes and for single live changes, and how stabilisation names become levels.
 */
import { expect, test } from 'vitest'
import { Stabilisation } from '../enums.ts'
import { decodeLive, getVideoStabSettings, parseEventDataValue } from './settingValues.ts'

// No default is asked for here, so the toggle with the default "true" is false. "0042" becomes 42
// under countdown but keeps its zeros under phone, a key listed as text.
test.each([
  [{ option: 'toggle', value: '1' }, true],
  [{ option: 'toggle', value: 'TRUE' }, false],
  [{ option: 'toggle', default: 'true' }, false],
  [{ key: 'phone', value: '0042' }, '0042'],
  [{ key: 'wifi_password', value: '12e5' }, '12e5'],
  [{ key: 'countdown', value: '0042' }, 42],
  [{ option: 'input', value: '+34600123456' }, '+34600123456'],
  [{ option: 'textarea', value: '1e3' }, '1e3'],
  [{ option: 'input', value: 2024 }, '2024'],
  [{ option: 'textarea', value: '' }, null],
  [{ key: 'countdown', value: '12px' }, '12px'],
  [{ key: 'organisation', value: 'Infinity' }, 'Infinity'],
  [{ key: 'organisation', value: 'INFINITY' }, 'INFINITY'],
  [{ key: 'files', value: '[]' }, null],
  [{ key: 'text', value: '' }, null],
  [{ key: 'color_filter_id', value: 'null' }, null],
  [{ key: 'wifi_name', value: 'null' }, 'null'],
])('%j is %j', (node, value) => {
  expect(parseEventDataValue(node)).toBe(value)
})

test('defaults, where they are asked for', () => {
  expect(parseEventDataValue({ option: 'toggle', default: 'true' }, true)).toBe(true)
  // Zero is falsy, so the default replaces it, and "5" is decoded to 5.
  expect(parseEventDataValue({ value: 0, default: '5' }, true)).toBe(5)
  expect(parseEventDataValue({ value: '' }, true)).toBe(undefined)
})

test.each([
  ['countdown_photos', '5', 5],
  ['show_gallery', 'false', false],
  ['bg_background_files_user', '[]', null],
  ['idle_lock_screen_pin', '0042', '0042'],
  ['wifi_password', 'true', 'true'],
  ['organisation', '007', '007'],
  ['printing_selector_quenvar_extra_print', '2', true],
  ['printing_selector_quenvar_extra_print', '0', false],
])('a live change of %s to %j is %j', (key, value, decoded) => {
  // The nested input row keeps "007" a text; the other keys are absent from this tree and decoded
  // by key alone.
  expect(decodeLive(key, value, [{ childs: [{ key: 'organisation', option: 'input' }] }])).toBe(decoded)
})

// A Map holds the names, so "constructor" finds nothing inherited. Undefined skips it and takes
// the default preference.
test.each([
  ['max', Stabilisation.MAX],
  ['MAX', Stabilisation.OFF],
  ['constructor', Stabilisation.OFF],
  [undefined, Stabilisation.OFF],
])('stabilisation %s', (text, level) => {
  expect(getVideoStabSettings(text)).toBe(level)
})
