/*
 * Tests the rules behind the effect editor without a browser: which changes are written for a
 * choice, a reset or a confirmed edit, and how an editor steps back and forth. Most expectations
 * are checked twice over, first as the list of changes and then as the filters that result when
 * applyChanges puts them on a record. `some` is the shared starting point with effects switched
 * on, and `none` the defaults.
 */
import { expect, test } from 'vitest'
import { colorFilterPresets, defaultColorFilter, photoColorChain } from '../../../core/media/colorFilters.ts'
import { defaultPreferences } from '../../../core/preferences.ts'
import { applyChanges, type SettingChange } from '../../../event/sync/applyChanges.ts'
import { type Editing, finishChange, openEditor, redoChange, undoChange } from './editing.ts'
import {
  type Edited,
  type Effect,
  getSmoothness,
  loadEffectOptions,
  newColorMix,
  type PhotoFilters,
  resetToDefault,
  saveEditingEffect,
  saveSelectedEffects,
} from './effects.ts'

const { selectedPhotoFilters: none } = defaultPreferences
const presets = new Map(colorFilterPresets.map((preset) => [preset.id, preset]))
const [warm, sepia] = [3, 6].map((id) => presets.get(id) as { id: number; filter: number[] })

/** What the event's record holds after these changes. */
const write = (filters: PhotoFilters, changes: readonly SettingChange[]): PhotoFilters =>
  applyChanges({ ...defaultPreferences, selectedPhotoFilters: filters }, changes).selectedPhotoFilters

/**
 * Keeps the order of the changes, so the comparisons below also fail when the same changes come in
 * another sequence.
 */
const list = (changes: readonly SettingChange[]) => changes.map(({ key, val }) => [key, val])

/**
 * Hue at 0.7, skin at 0.4, filter 6 and random backgrounds. It is built through applyChanges, so
 * its values have the form that a record gets from real changes.
 */
const some: PhotoFilters = write(none, [
  { key: 'effect_hue', val: true },
  { key: 'huePercentage', val: '[0.7,1]' },
  { key: 'effect_beautifier', val: true },
  { key: 'effect_beautifier_intensity', val: '0.4' },
  { key: 'color_filter_id', val: 6 },
  { key: 'color_filter', val: JSON.stringify(sepia?.filter) },
  { key: 'bg_random', val: true },
])

// Hue stays on and keeps its 0.7, while the beautifier goes off and its 0.4 returns to 1. The
// filter goes off through its matrix, written as 'null', though its id stays 6.
test('the choice of effects writes every effect, and the strength of those that go off as the usual one', () => {
  expect(list(saveSelectedEffects(some, ['hue', 'glam', 'blackwhite']))).toEqual([
    ['blackwhitePercentage', '[1,1]'],
    ['effect_b&w', true],
    ['effect_beautifier_intensity', '1'],
    ['effect_beautifier', false],
    ['effect_old', false],
    ['effect_glam', true],
    ['effect_enhance', false],
    ['color_filter_id', 6],
    ['color_filter', 'null'],
    ['huePercentage', '[0.7,1]'],
    ['effect_hue', true],
    ['saturatePercentage', '[0.2,1]'],
    ['effect_saturate', false],
    ['brightnessPercentage', '[0.15,1]'],
    ['effect_brightness', false],
    ['contrastPercentage', '[0.22,1]'],
    ['effect_contrast', false],
  ])
})

test.each<[string, PhotoFilters, Effect[], Partial<PhotoFilters>]>([
  ['with a filter and none chosen before, it is the warm one', none, ['colorFilter'], { colorFilterID: 3 }],
  ['a filter that was chosen stays', some, ['colorFilter'], { colorFilterID: 6, colorFilter: sepia?.filter }],
  ['without any, all is as at first but for the backgrounds', some, [], { ...none, ...backgroundsOf(some) }],
])('%s', (_, before, chosen, expected) => {
  // Applies the changes and reads the choice back, so writing and loading must agree on which
  // effects are on.
  const after = write(before, saveSelectedEffects(before, chosen))
  expect(after).toMatchObject(expected)
  expect(loadEffectOptions(after)).toEqual(chosen)
})

function backgroundsOf({ backgroundGallery }: PhotoFilters) {
  return { backgroundGallery }
}

test('a reset writes all effects off, and leaves the backgrounds', () => {
  const changes = resetToDefault()
  expect(list(changes)).toEqual([
    ['blackwhitePercentage', '[1,1]'],
    ['effect_b&w', false],
    ['effect_beautifier_intensity', '1'],
    ['effect_beautifier', false],
    ['huePercentage', '[0.5,1]'],
    ['effect_hue', false],
    ['saturatePercentage', '[0.2,1]'],
    ['effect_saturate', false],
    ['brightnessPercentage', '[0.15,1]'],
    ['effect_brightness', false],
    ['contrastPercentage', '[0.22,1]'],
    ['effect_contrast', false],
    ['effect_old', false],
    ['effect_glam', false],
    ['effect_enhance', false],
    ['color_filter_id', null],
    ['color_filter', null],
  ])
  // Compares the whole record: hue is back from 0.7 to 0.5 and the filter is gone, but the random
  // backgrounds of `some` remain.
  expect(write(some, changes)).toEqual({ ...none, ...backgroundsOf(some) })
})

// Each row holds an edit and the changes it must send. The slider's pair is sent whole for hue,
// but as the single number 0.3 for the beautifier. Choosing no filter sends false for both the id
// and the matrix.
test.each<[Edited, [string, SettingChange['val']][]]>([
  [
    { effect: 'hue', value: [0.3, 1] },
    [
      ['effect_hue', true],
      ['huePercentage', '[0.3,1]'],
    ],
  ],
  [
    { effect: 'beautifier', value: [0.3, 1] },
    [
      ['effect_beautifier', true],
      ['effect_beautifier_intensity', '0.3'],
    ],
  ],
  [
    { effect: 'colorFilter', value: warm as never },
    [
      ['color_filter_id', 3],
      ['color_filter', JSON.stringify(defaultColorFilter())],
    ],
  ],
  [
    { effect: 'colorFilter', value: { id: null, filter: null } },
    [
      ['color_filter_id', false],
      ['color_filter', false],
    ],
  ],
])('confirming $effect gives photos what the editor showed', (edited, expected) => {
  const changes = saveEditingEffect(edited)
  expect(list(changes)).toEqual(expected)
  const after = write(some, changes)
  // The left side reads the stored record, the right side the old filters with the unsaved edit on
  // top. They must be equal, or the sample would show other colours than the photos get.
  expect(photoColorChain({ selectedPhotoFilters: after })).toEqual(newColorMix(some, edited))
  expect(getSmoothness(after)).toBe(getSmoothness(some, edited))
  // Editing hue or skin leaves filter 6 of `some` in place. A filter edit stores its own id, and
  // false is read back as null.
  expect(after.colorFilterID).toBe(edited.effect === 'colorFilter' ? edited.value.id : 6)
})

test('a strength of 0 is sent as a little more, since the next load takes 0 for none', () => {
  // The first change is the switch, the second the strength. If the strength were missing, Number
  // would give NaN and the check would fail.
  const [, strength] = saveEditingEffect({ effect: 'beautifier', value: [0, 1] })
  expect(Number(strength?.val)).toBeGreaterThan(0)
})

test('an editor begins with what is stored, or the usual strength of an effect that is off', () => {
  expect(openEditor('hue', some).now.value).toEqual([0.7, 1])
  // The stored 0.7 is not used once hue is off: the editor starts at the usual 0.5.
  expect(openEditor('hue', { ...some, hue: null }).now.value).toEqual([0.5, 1])
  expect(openEditor('colorFilter', some).now.value).toEqual(sepia)
  // The id is still 6 here, but without a matrix the editor opens with no filter.
  expect(openEditor('colorFilter', { ...some, colorFilter: null }).now.value).toEqual({ id: null, filter: null })
})

test('one step goes back to the stored strength, and forth again', () => {
  const slide = (editing: Editing, level: number) => finishChange(editing, { effect: 'hue', value: [level, 1] }, some)
  const levelOf = ({ now }: Editing) => now.value
  const opened = openEditor('hue', some)
  // Nothing has been changed yet, so undoing keeps the current value.
  expect(levelOf(undoChange(opened))).toEqual([0.7, 1])
  // Two moves, 0.7 to 0.2 to 0.3, still make one step: undo goes to the stored 0.7 and not to 0.2,
  // and redo returns to 0.3.
  const moved = slide(slide(opened, 0.2), 0.3)
  const undone = undoChange(moved)
  expect(levelOf(undone)).toEqual([0.7, 1])
  expect(levelOf(redoChange(undone))).toEqual([0.3, 1])
  expect(undone.undo).toBeUndefined()
  // Unlike a tap on a filter, a new slider move keeps the redo step, here 0.3.
  expect(slide(undone, 0.9).redo?.value).toEqual([0.3, 1])
})

test('a filter goes back to the one before it', () => {
  const tap = (editing: Editing, id: number) =>
    finishChange(editing, { effect: 'colorFilter', value: presets.get(id) as never }, some)
  const opened = openEditor('colorFilter', some)
  // Starts at filter 6. The second tap on 2 returns the same editing, so undo still holds 1 and
  // not 2.
  const tapped = tap(tap(tap(opened, 1), 2), 2)
  const undone = undoChange(tapped)
  expect([tapped, undone, redoChange(undone)].map(({ now }) => (now.value as { id: number }).id)).toEqual([2, 1, 2])
  // A tap on another filter builds a new editing with only an undo step, so the way forward to 2
  // is gone.
  expect(tap(undone, 4).redo).toBeUndefined()
})

// The last two rows differ only in the stored beautifier. With glam on and the beautifier off, the
// slider's 0.2 is ignored and the skin is fully smooth at 1. With both on, the 0.2 counts.
test.each<[string, Partial<PhotoFilters>, Edited | undefined, number | undefined]>([
  ['is as it was without effects', {}, undefined, undefined],
  ['is as smooth as was chosen', { beautifier: true, effectBeautifierIntensity: [0.3, 1] }, undefined, 0.3],
  ['is all smooth with glam alone', { glam: true }, { effect: 'beautifier', value: [0.2, 1] }, 1],
  ['follows its slider', { glam: true, beautifier: true }, { effect: 'beautifier', value: [0.2, 1] }, 0.2],
])("the sample's skin %s", (_, filters, edited, expected) => {
  expect(getSmoothness({ ...none, ...filters }, edited)).toBe(expected)
})
