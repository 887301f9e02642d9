/*
 * Checks the rules behind the sheet editors without drawing anything: which option counts as
 * chosen, which font a label names, where a wheel starts, and how upload slots behave and name
 * their files.
 */
import { expect, test } from 'vitest'
import { getFontName, isSelected } from './selection.ts'
import { acceptedTypes, displayTitle, slotState } from './slots.ts'
import type { ListValue } from './types.ts'
import { entryValue, findEntry, withStart } from './wheelEntries.ts'

// A single choice is compared by value, with 5 equal to "5", but empty, zero and false values stay
// unmarked even against themselves. With `multi` the label decides: "five" is marked although its
// value differs, and an equal value under "six" is not.
test.each<[marked: boolean, value: string | number | boolean, current: ListValue, multi?: boolean]>([
  [true, '5', 5],
  [true, 5, '5'],
  [true, 5, { label: 'five', value: '5' }],
  [false, 5, undefined],
  [false, 0, { label: 'none', value: 0 }],
  [false, '', ''],
  [false, false, false],
  [true, 0, [{ label: 'five', value: 'other' }], true],
  [false, 5, [{ label: 'six', value: 5 }], true],
])('marked: %s, for the option %o and the choice %o', (marked, value, current, multi) => {
  expect(isSelected({ label: 'five', value }, current, multi)).toBe(marked)
})

test.each([
  ['Noto Serif', 'NotoSerif'],
  ['Stick No Bills', 'StickNoBills'],
  ['Default', 'Inter-Medium'],
  ['Stick No Bills 2 x', undefined],
  ['OpenSans', undefined],
])('the font of "%s" is %s', (label, family) => {
  expect(getFontName({ label })).toBe(family)
})

/**
 * A start that equals an entry as a number adds nothing, so "5.0" finds "5". Others are put in
 * their place: 1.5 between 0 and 5, 20 at the end, empty text and null first.
 */
const numbers = ['0', '5', '10']
test.each([
  { start: '5', entries: numbers },
  { start: 5, entries: numbers },
  { start: '5.0', entries: numbers },
  { start: 1.5, entries: ['0', 1.5, '5', '10'] },
  { start: '20', entries: ['0', '5', '10', '20'] },
  { start: '', entries: ['', '0', '5', '10'] },
  { start: null, entries: [null, '0', '5', '10'] },
])('a wheel opened with $start stands at it', ({ start, entries }) => {
  const shown = withStart(numbers, start)
  expect(shown.map(entryValue)).toEqual(entries)
  expect(findEntry(shown, start)).toBeGreaterThanOrEqual(0)
})

const file = { uri: 'a', name: 'a' }
/**
 * Joins the names of the flags that are on, in the order of the keys that `slotState` returns.
 */
const states = (files: object[], slots: number, titled: boolean) =>
  Array.from({ length: slots }, (_, slot) => {
    const state = slotState(files, slot, titled)
    return Object.entries(state)
      .flatMap(([name, on]) => (on ? name : []))
      .join(' ')
  })

test('slots are filled in order, unless they have titles', () => {
  expect(states([], 1, false)).toEqual(['open'])
  expect(states([file], 3, false)).toEqual(['filled removable', 'open', 'dimmed'])
  // With titles an empty object is an empty slot, and a filled slot stays open.
  expect(states([{}, file], 3, true)).toEqual(['open', 'filled removable open', 'open'])
})

// A percent sign that starts no code survives, where `decodeURIComponent` would throw.
test.each([
  ['video-party.mp3', 'party.mp3'],
  ['My%20Song.mp3', 'My Song.mp3'],
  ['Jukebox3-song.mp3', '3-song.mp3'],
  ['a%3Bb.mp3', 'a%3Bb.mp3'],
  ['50% off.jpg', '50% off.jpg'],
  ['100%%20Año%20%28Live%29.mp3', '100% Año (Live).mp3'],
])('%s is shown as %s', (name, title) => {
  expect(displayTitle(name)).toBe(title)
})

test.each([
  ['photo', ['image/*']],
  ['lottie', ['application/json']],
  ['anything', undefined],
  [
    ['audio/*', 'application/json'],
    ['audio/*', 'application/json'],
  ],
  [undefined, undefined],
])('for %o the file window offers %o', (kind, types) => {
  expect(acceptedTypes(kind)).toEqual(types)
})
