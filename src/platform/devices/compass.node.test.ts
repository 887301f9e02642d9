import { expect, test } from 'vitest'
import { getHeading, getTurn } from './compass.ts'

test.each([
  [{ x: 0, y: 40, z: 1 }, false, 0],
  [{ x: -1, y: 40, z: 0 }, false, 90],
  [{ x: 0, y: 40, z: -1 }, false, 180],
  [{ x: 1, y: 40, z: 0 }, false, 270],
  [{ x: 40, y: 1, z: 0 }, true, 0],
  [{ x: 40, y: 0, z: -1 }, true, 90],
])('what lies level tells the heading: %o, turned: %s', (field, isTurned, heading) => {
  expect(getHeading(field, isTurned)).toBe(heading)
})

test.each([
  [100, 130, 30],
  [130, 100, -30],
  [350, 10, 20],
  [10, 350, -20],
  [0, 360, 0],
])('from %i to %i it is a turn by %i', (from, to, turn) => {
  expect(getTurn(from, to)).toBe(turn)
})
