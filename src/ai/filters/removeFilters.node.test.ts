import { expect, test } from 'vitest'
import { defaultPreferences } from '../../core/preferences.ts'
import { pathOf } from '../../event/files/assets.ts'
import { removeFilters } from './removeFilters.ts'

const file = (id: number | string, filename: string) => ({ id, filename })
const prefix = 'customize_filters_'
const always = {
  custom_filter_files: [file(12, 'blue_sky.png'), file(13, 'sky.png')],
  custom_filter_prompts: [
    { id: '12', name: 'Blue' },
    { id: 13, name: 'Sky' },
  ],
  custom_composition_files: [file(21, 'a.png'), file(22, 'b.png'), file(23, 'c.png')],
  custom_composition_relation: [
    { id: 'band', files: [21, '22'] },
    { id: 'crew', files: [22, 23] },
  ],
}
const settings = {
  ...always,
  clothes: [file(31, 'hat.png'), file(32, 'coat.png')],
  background: [file(41, 'my_sky.png'), file(42, 'sea.png')],
  background_mask: [file(51, 'sky.png'), file(52, 'sea.png')],
  background_relation: [
    { background: '41', mask: 51 },
    { background: 42, mask: '52' },
  ],
}

/** As the pages have them, by the names of their settings. */
const categories = {
  custom_filter_files: 'custom',
  custom_composition_files: 'comp',
  clothes: 'clothes',
  background: 'background',
}
const style = (key: keyof typeof categories, index = 0) => {
  const preview = `file://${pathOf(prefix + key, settings[key][index] ?? file(0, ''))}`
  return { id: 0, name: '', title: '', visible: true, category: categories[key], preview }
}

test.each<{ what: string; styles: ReturnType<typeof style>[]; changes: object; event?: object }>([
  {
    what: 'a filter whose name ends with that of another',
    styles: [style('custom_filter_files')],
    changes: { custom_filter_files: [file(13, 'sky.png')], custom_filter_prompts: [{ id: 13, name: 'Sky' }] },
  },
  {
    what: 'a composition, but no picture that another one needs',
    styles: [style('custom_composition_files')],
    changes: {
      custom_composition_files: [file(22, 'b.png'), file(23, 'c.png')],
      custom_composition_relation: [{ id: 'crew', files: [22, 23] }],
    },
  },
  {
    what: 'a background with its mask',
    styles: [style('background')],
    changes: {
      background: [file(42, 'sea.png')],
      background_mask: [file(52, 'sea.png')],
      background_relation: [{ background: 42, mask: '52' }],
    },
  },
  {
    what: 'all backgrounds',
    styles: [style('background'), style('background', 1)],
    changes: { background: null, background_mask: null, background_relation: [] },
  },
  {
    what: 'a background whose relation is no list, which nobody writes over',
    styles: [style('background')],
    event: { background_relation: 'broken' },
    changes: { background: [file(42, 'sea.png')] },
  },
  { what: 'some of the clothes', styles: [style('clothes')], changes: { clothes: [file(32, 'coat.png')] } },
  {
    what: 'the last clothes of an event that has nothing else',
    styles: [style('clothes', 1)],
    event: Object.fromEntries(
      [...Object.keys(always), 'clothes'].map((key) => [key, key === 'clothes' ? [file(32, 'coat.png')] : []]),
    ),
    changes: { clothes: 'null', ...Object.fromEntries(Object.keys(always).map((key) => [key, []])) },
  },
])('removes $what', ({ styles, changes, event = {} }) => {
  const eventData = Object.entries({ ...settings, ...event }).map(([key, value]) => ({
    key: prefix + key,
    value: JSON.stringify(value),
  }))
  const written = removeFilters(styles, { ...defaultPreferences, eventData })
  const expected = Object.entries({ ...always, ...changes }).map(([key, value]) => [
    prefix + key,
    Array.isArray(value) ? JSON.stringify(value) : value,
  ])
  expect(Object.fromEntries(written.map(({ key, val }) => [key, val]))).toEqual(Object.fromEntries(expected))
})
