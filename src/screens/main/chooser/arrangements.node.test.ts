import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { LayoutVariant } from '../../../ui/layout.ts'
import { arrange, getArea } from './arrangements.ts'

test.each<[LayoutVariant, boolean, string[]]>([
  ['tablet', false, ['1', '1 2', '1 2 3', '1 23 4', '1 23 45', '1 23 45 6']],
  ['tablet-landscape', true, ['1', '1 2', '1 2 3', '1 23 4', '1 23 45', '1 23 45 6']],
  ['portrait', true, ['1', '1 2', '1 2 3', '1 23 4', '1 23 45', '1 23 45 6']],
  ['portrait', false, ['1', '1 2', '1 2 3', '1 23 4', '12345', '123456']],
  ['landscape', true, ['1', '12', '123', '1234', '12345', '123456']],
])('groups of one to six buttons in the layout %s, on a mirror: %s', (layout, mirror, groups) => {
  const buttons = [1, 2, 3, 4, 5, 6]
  const found = buttons.map((count) => arrange(buttons.slice(0, count), layout, mirror))
  expect(found.map((groups) => groups.map(({ items }) => items.join('')).join(' '))).toEqual(groups)
})

test.each<[Partial<Preferences>, number]>([
  [{}, 145],
  [{ showSettings: false, showGallery: false }, 110],
  [{ showHeader: false, showGallery: false }, 80],
  [{ showHeader: false, showSettings: false, showGallery: false }, 0],
  [{ mirrorBoothEnabled: true, showHeader: false }, 110],
])('with %j the buttons begin %i below the top', (settings, top) => {
  expect(getArea({ ...defaultPreferences, ...settings })).toEqual({ top })
})
