/*
 * Checks toggleFavorite for a page that is missing from the list and for one that stands there
 * twice, where both entries must go.
 */
import { expect, test } from 'vitest'
import { toggleFavorite } from './favorites.ts'

const page = { key: 'sessions', title: 'Sessions', section: 'Essentials' }
/**
 * The orders fall from 9 to 7, which shows that a new page follows the last entry (8) and not the
 * highest (10).
 */
const camera = { key: 'camera', title: 'Camera', order: 9 }
const print = { key: 'print', title: 'Print', order: 7 }

test.each([
  { before: [], after: [{ ...page, order: 1 }] },
  {
    before: [camera, print],
    after: [camera, print, { ...page, order: 8 }],
  },
  {
    before: [{ ...page, order: 1 }, camera, { ...page, order: 5 }],
    after: [camera],
  },
])('the star turns $before into $after', ({ before, after }) => {
  expect(toggleFavorite(before, page)).toEqual(after)
})
