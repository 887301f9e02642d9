/*
 * Checks what a tap on a row opens and which changes its result makes, without drawing anything.
 * Most tests go through `open`, which takes the usual edit for the row's kind, calls it with the
 * default preferences and hands back the sheet and a way to confirm it. The tables cover the steps
 * of wheels, the form of saved values, and input that must change nothing or open nothing.
 */
import { expect, test } from 'vitest'
import { defaultPreferences } from '../../core/preferences.ts'
import { type Edit, usual } from './editors.ts'
import type { SettingsItem } from './sections.ts'

/** What the row's sheet offers, and the changes that a result makes. */
function open(row: SettingsItem, value: SettingsItem['value'], edit: Edit | undefined = usual[row.option ?? '']) {
  // A row without an `option`, or of an unknown kind, finds no edit and ends in the error below.
  const answer = edit?.(row, value, defaultPreferences)
  if (!answer || !('sheet' in answer)) throw new Error('no sheet')
  return { sheet: answer.sheet, confirm: (result: unknown) => answer.save(result as never) }
}

const choices = (values: string): SettingsItem => ({
  key: 'size',
  option: 'listbox',
  detail: [{ key: 'values', values }],
})

// From -50 to 60 in steps of 50 there is room for two whole steps, so 60 itself isn't offered. A
// missing limit brings back 0 to 10 in steps of 1, whatever `step` says. A highest below the
// lowest leaves just the lowest, and a step of 0 counts as 1, as does -1.
test.each([
  { limits: { minValue: 0, maxValue: 3 }, offers: ['0', '1', '2', '3'] },
  { limits: { minValue: 0.1, maxValue: 0.5, step: 0.1 }, offers: ['0.1', '0.2', '0.3', '0.4', '0.5'] },
  { limits: { minValue: 0.5, maxValue: 1.5, step: 0.5 }, offers: ['0.5', '1.0', '1.5'] },
  { limits: { minValue: -50, maxValue: 60, step: 50 }, offers: ['-50', '0', '50'] },
  { limits: { minValue: 0.1, step: 0.1 }, offers: ['0', '1', '2', '3', '4', '5', '6', '7', '8', '9', '10'] },
  { limits: { minValue: 5, maxValue: 2 }, offers: ['5'] },
  { limits: { minValue: 0, maxValue: 3, step: 0 }, offers: ['0', '1', '2', '3'] },
  { limits: { minValue: 0, maxValue: 3, step: -1 }, offers: ['0', '1', '2', '3'] },
])('a wheel from $limits offers $offers', ({ limits, offers }) => {
  expect(open({ key: 'time', option: 'dialpicker', ...limits }, 1).sheet.options).toEqual(offers)
})

// At most 501 values are offered, about 250 on either side of the current one. For 5e8 they run
// from 499999750 to 500000250, and for 1e9 the window is pushed back to start at 999999500. A step
// of 1e-8 is finer than a thousandth and becomes 1. A value of null counts as 0.
test.each([
  { limits: { minValue: 0, maxValue: 1e9 }, value: 30, next: ['29', '30', '31'] },
  { limits: { minValue: 0, maxValue: 1e9 }, value: 5e8, next: ['499999999', '500000000', '500000001'] },
  { limits: { minValue: 0, maxValue: 1e9 }, value: 1e9, next: ['999999999', '1000000000'] },
  { limits: { minValue: 0, maxValue: 10, step: 1e-8 }, value: 5, next: ['4', '5', '6'] },
  { limits: { minValue: -1e9, maxValue: 1e9, step: 0.1 }, value: null, next: ['-0.1', '0.0', '0.1'] },
])('a wheel from $limits stays small, and $value can be changed', ({ limits, value, next }) => {
  const { options = [] } = open({ key: 'time', option: 'dialpicker', ...limits }, value).sheet
  expect(options.length).toBeLessThan(1000)
  expect(options).toEqual(expect.arrayContaining(next))
})

// Wheels and number fields save numbers, while a text such as "007" keeps its zeros. A list may
// answer with the whole choice or with its bare value.
test.each([
  { row: { key: 'time', option: 'dialpicker' }, result: '7', change: { key: 'time', val: 7 } },
  { row: { key: 'time', option: 'dialpicker' }, result: '0.5', change: { key: 'time', val: 0.5 } },
  { row: choices('{"s":"Small"}'), result: { value: 's', label: 'Small' }, change: { key: 'size', val: 's' } },
  { row: choices('{"s":"Small"}'), result: 's', change: { key: 'size', val: 's' } },
  { row: { key: 'name', option: 'input' }, result: '007', change: { key: 'name', val: '007' } },
  { row: { key: 'limit', option: 'input_number' }, result: [{ value: 25 }], change: { key: 'limit', val: 25 } },
  { row: { key: 'hue', option: 'color_picker' }, result: '#54b385', change: { key: 'hue', val: '#54b385' } },
])('$row.option: $result becomes $change', ({ row, result, change }) => {
  expect(open(row, undefined).confirm(result)).toEqual([change])
})

test.each([
  { what: 'a list that was closed without a choice', row: choices('{"s":"Small"}'), result: undefined },
  { what: 'a wheel left at what is no number', row: { key: 'time', option: 'dialpicker' }, result: 'soon' },
])('$what changes nothing', ({ row, result }) => {
  expect(open(row, undefined).confirm(result)).toEqual([])
})

// Called directly, because `open` would throw where no sheet is the right answer.
test.each(['', '{', '[null]', '"s"', '{}'])('a list whose choices are %j does not open', (values) => {
  expect(usual.listbox?.(choices(values), 's', defaultPreferences)).toBeUndefined()
})
