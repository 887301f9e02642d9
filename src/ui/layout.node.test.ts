import { expect, test } from 'vitest'
import { layoutVariant } from './layout.ts'

test.each([
  [412, 915, 'portrait'],
  [915, 412, 'landscape'],
  [599, 960, 'portrait'],
  [600, 960, 'tablet'],
  [1280, 800, 'tablet-landscape'],
])('a window of %i by %i has the layout %s', (width, height, layout) => {
  expect(layoutVariant(width, height)).toBe(layout)
})
