/*
 * Tests the helpers behind the two editing modes on plain lists, without a screen.
 */
import { expect, test } from 'vitest'
import { toggleByKey } from '../../core/values/toggleByKey.ts'
import { numberFavorites, sortFavorites } from './editFavorites.ts'

const [camera, tools, printer] = [
  { key: 'menu_camera', title: 'Camera', section: 'Essentials', order: 5 },
  { key: 'menu_tools', title: 'Tools', order: 2 },
  { key: 'menu_print', title: 'Printer', order: 9 },
]

test('a new sequence becomes the order, and a star that is given back its old place', () => {
  expect(numberFavorites([printer, camera])).toEqual([
    { ...printer, order: 0 },
    { ...camera, order: 1 },
  ])
  // Both entries with Camera's key go, though their orders 5 and 7 differ. Toggled again, the one
  // with 5 comes back and is sorted between 2 and 9.
  const without = toggleByKey([tools, camera, printer, { ...camera, order: 7 }], camera)
  expect(without).toEqual([tools, printer])
  expect(sortFavorites(toggleByKey(without, camera))).toEqual([tools, camera, printer])
})
