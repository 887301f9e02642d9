/*
 * Checks the sheet's rules on plain data, without drawing anything: which editor the props select,
 * when the sheet can be confirmed, what it gives back and how its working copy changes. Tables
 * list partial props, which `sheet` completes and `opened` passes to `follow` together with
 * `noWork`, as at a first opening. The copy that comes out is then handed to the rule under test.
 */
import { assertType, describe, expect, test } from 'vitest'
import {
  canConfirm,
  changeFiles,
  choose,
  chooseEditor,
  type Editor,
  follow,
  hasFooter,
  noWork,
  resultOf,
  updateRow,
  type Work,
} from './rules.ts'
import { chosenValue } from './selection.ts'
import type { Sheet, SheetProps } from './types.ts'

type Some = Partial<SheetProps>
/**
 * `show` stands before the spread, so that a case can close the sheet with `show: false`. The cast
 * admits mixtures that the union forbids, such as `multiSelect` without a value.
 */
const sheet = (props: Some) => ({ show: true, onClose() {}, ...props }) as SheetProps
const options = (count: number) => Array.from({ length: count }, (_, index) => ({ label: `${index}`, value: index }))
const opened = (props: Some) => follow(noWork, sheet(props))

// Ten options are still a list and eleven a long one, while `maxHeight` makes even two long. A
// mode property is looked at before the length, so twelve icons stay an icon list, and an empty
// `inputRows` still selects its mode.
test.each<[editor: Editor, footer: boolean, Sheet]>([
  ['none', true, {}],
  ['list', true, { options: options(10) }],
  ['longList', true, { options: options(11) }],
  ['longList', true, { options: options(2), maxHeight: 400 }],
  ['scrollWheel', true, { options: options(60), scrollWheel: true, value: 1 }],
  ['doubleScrollWheel', true, { options: [['00'], ['00']], doubleScrollWheel: true, value: '' }],
  ['iconList', false, { options: [{ title: 'Gallery' }], iconList: true }],
  ['iconList', false, { options: Array(12).fill({ title: 'Gallery' }), iconList: true }],
  ['inputRows', false, { inputRows: [] }],
  ['loader', false, { loader: true }],
  ['lockScreen', false, { lockScreen: true }],
  ['infoWindow', false, { infoWindow: true }],
  ['alert', false, { alert: true }],
  ['inputField', true, { inputField: true }],
  ['colorPicker', false, { colorPicker: true, value: '' }],
  ['numberInput', true, { numberInput: true, numberInputRows: [] }],
  ['uploader', true, { uploader: true }],
])('shows %s, with a footer: %s', (editor, footer, props) => {
  expect(chooseEditor(sheet(props))).toBe(editor)
  expect(hasFooter(editor)).toBe(footer)
})

const address = /^\d+\.\d+\.\d+\.\d+$/g
const file = { uri: 'a', name: 'a' }

// An absent value passes where an empty one doesn't, except against a pattern or for a wheel.
// `allowEmpty` excuses an empty text, never one that breaks the pattern. An empty record is enough
// for an upload without a minimum, but isn't counted towards one: `[{}, file]` makes one of two.
test.each<[enabled: boolean, Some]>([
  [true, {}],
  [true, { value: '0' }],
  [false, { value: '' }],
  [false, { value: 0 }],
  [false, { value: false }],
  [false, { value: [] }],
  [true, { value: '', allowEmpty: true }],
  [true, { value: [], multiSelect: true }],
  [true, { numberInput: true }],
  [false, { scrollWheel: true }],
  [false, { doubleScrollWheel: true, value: '9:30' }],
  [false, { value: '192.168.1', valueRegExRequirements: address, allowEmpty: true }],
  [true, { value: '192.168.1.10', valueRegExRequirements: address }],
  [true, { value: '192.168.1.11', valueRegExRequirements: address }],
  [false, { valueRegExRequirements: address }],
  [false, { value: '', valueRegExRequirements: address }],
  [true, { value: '', valueRegExRequirements: address, allowEmpty: true }],
  [false, { uploader: true }],
  [false, { uploader: true, value: [] }],
  [false, { uploader: true, value: [null, undefined] }],
  [true, { uploader: true, value: [{}] }],
  [true, { uploader: true, value: [file] }],
  [false, { uploader: true, value: [{}, file], minUploadAmount: 2 }],
  [true, { uploader: true, value: [file, file], minUploadAmount: 2 }],
])('can be confirmed: %s with %o', (enabled, props) => {
  expect(canConfirm(sheet(props), opened(props))).toBe(enabled)
})

// A list gives back the bare 5 it started from, not the option with that value. An input field
// turns 5 into "5" and nothing into an empty text.
test.each<[unknown, Some]>([
  [5, { value: 5, options: options(9) }],
  [undefined, { multiSelect: true }],
  ['', { inputField: true }],
  ['5', { inputField: true, value: 5 }],
  [[file], { value: [file], uploader: true }],
  [[{ title: 'Name' }], { inputRows: [{ title: 'Name' }] }],
  [[{ typeTitle: 'Size' }], { numberInputRows: [{ typeTitle: 'Size' }], numberInput: true }],
])('gives %o when nothing was changed', (result, props) => {
  expect(resultOf(sheet(props), opened(props))).toEqual(result)
})

test('the compiler knows what each mode takes and gives', () => {
  assertType<Sheet[]>([
    { options: options(2), onConfirm: (choice) => chosenValue(choice) },
    { inputField: true, onConfirm: (text) => text.trim() },
    { inputRows: [{ title: 'Name' }], onConfirm: ([name]) => name?.value },
    { uploader: true, onConfirm: (files) => files[0]?.uri },
    // @ts-expect-error: the choice may be the bare value that the list was opened with
    { options: options(2), onConfirm: (choice) => choice.label },
    // @ts-expect-error: a text
    { inputField: true, onConfirm: (size: number) => size },
    // @ts-expect-error: it has no result
    { infoWindow: true, onConfirm() {} },
    // @ts-expect-error: a wheel's unit
    { options: options(2), scrollWheelType: 'MB' },
    // @ts-expect-error: two modes
    { alert: true, inputField: true },
  ])
})

test('several choices are told apart by label', () => {
  const [a, b] = [
    { label: 'A', value: 1 },
    { label: 'B', value: 1 },
  ]
  const labels = ({ choices }: Work) => choices?.map(({ label }) => label)
  const both = choose(choose(noWork, a, true), b, true)
  expect(labels(both)).toEqual(['A', 'B'])
  // The value 2 differs from the chosen 1, yet the equal label makes this a second tap, which
  // takes A out.
  expect(labels(choose(both, { label: 'A', value: 2 }, true))).toEqual(['B'])
})

describe('the working copy', () => {
  const edit = (work: Work) => choose(work, 'edited')

  test('is taken at each opening and when another value comes, not when the caller is only drawn again', () => {
    const first = edit(opened({ value: [{ label: 'A' }] }))
    // Equal content in a new array: `toBe` demands the very same copy back.
    expect(follow(first, sheet({ value: [{ label: 'A' }] }))).toBe(first)
    expect(follow(first, sheet({ value: 'new' })).value).toBe('new')

    const closed = follow(first, sheet({ show: false, value: 'new' }))
    expect(closed.value).toBe('edited')
    // The value was already "new" while the sheet was closed; the opening alone makes `follow`
    // take it.
    expect(follow(closed, sheet({ value: 'new' })).value).toBe('new')
  })

  // While the sheet is open, rows are compared by content; at an opening, by identity. So an equal
  // clone changes nothing at first, but replaces the edited rows after a reopening, whereas the
  // same array keeps them.
  test('of rows is kept until the caller passes a new list', () => {
    const inputRows = [{ title: 'Name', value: 'a', key: 'name' }]
    const typed = updateRow(opened({ inputRows }), 0, 'b')
    expect(typed.rows).toEqual([{ title: 'Name', value: 'b', key: 'name' }])
    expect(follow(typed, sheet({ inputRows: structuredClone(inputRows) }))).toBe(typed)

    const closed = follow(typed, sheet({ show: false, inputRows }))
    expect(follow(closed, sheet({ inputRows })).rows).toEqual(typed.rows)
    expect(follow(closed, sheet({ inputRows: structuredClone(inputRows) })).rows).toEqual(inputRows)
  })

  test('holds nothing of what another mode has edited', () => {
    const text = opened({ value: '' })
    const list = follow(follow(text, sheet({ show: false })), sheet({ multiSelect: true, value: [] }))
    // The empty text left by the first mode would block this confirm if `follow` carried it over.
    expect(canConfirm(sheet({ multiSelect: true }), list)).toBe(true)
  })
})

const [a, b, c] = ['a', 'b', 'c'].map((uri) => ({ uri, name: uri }))

// Without titles an added file goes to the end and a removal moves the rest up. With titles a
// removal leaves an empty record, and filling slot 3 of two files leaves slot 2 undefined.
test.each([
  { titled: false, change: { file: c, slot: 2 }, after: [a, b, c] },
  { titled: false, change: { file: a, slot: 0, removed: true }, after: [b] },
  { titled: true, change: { file: c, slot: 0 }, after: [c, b] },
  { titled: true, change: { file: a, slot: 0, removed: true }, after: [{}, b] },
  { titled: true, change: { file: c, slot: 3 }, after: [a, b, undefined, c] },
])('files after $change, with titles: $titled', ({ titled, change, after }) => {
  expect(changeFiles([a, b], change, titled)).toEqual(after)
})
