/*
 * Pins the random source to check which free cell is chosen, and checks where a cell lies on the
 * artwork, all without drawing anything.
 */
import { afterEach, expect, test } from 'vitest'
import { setRandom } from '../../core/values/random.ts'
import { chooseCell } from './tile.ts'
import { placeCell } from './tileLayers.ts'

afterEach(() => setRandom())

const cells = ['taken', null, null, null].map((value, index) => ({ column: index + 1, row: 1, value }))

// The start is the rounded product of fraction and 4 cells: 0.5 gives index 2, column 3, while 0
// begins at the taken column 1 and moves on to 2.
test.each([
  [0, 2],
  [0.5, 3],
  // Rounded up, the start is past the end.
  [0.99, 2],
])('from %d of the wall on, column %i is the next free one', (fraction, column) => {
  setRandom(() => fraction)
  expect(chooseCell(cells)?.column).toBe(column)
})

// Starts 0 and 4 are each hit by only 50 of the 400 steps, but both lead to column 1.
test('each cell has the same chance while all are free', () => {
  const free = cells.map((cell) => ({ ...cell, value: null }))
  const chosen = Array.from({ length: 400 }, (_, step) => {
    setRandom(() => (step + 0.5) / 400)
    return chooseCell(free)?.column
  })
  expect(free.map(({ column }) => chosen.filter((one) => one === column).length)).toEqual([100, 100, 100, 100])
})

test('a large wall shrinks its artwork, and each cell finds its part there', () => {
  const { wall, part, x, y } = placeCell(
    { column: 3, row: 5, value: null },
    { width: 20, height: 8 },
    { width: 1240, height: 1844 },
  )
  // At full size the wall would be 24800 by 14752, so the scale is about 0.185.
  expect([wall, part]).toEqual([
    { width: 4584, height: 2727 },
    { width: 229, height: 341 },
  ])
  expect(x).toBeCloseTo(458.411, 3)
  expect(y).toBeCloseTo(1363.404, 3)
})
