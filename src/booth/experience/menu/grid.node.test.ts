import { expect, test } from 'vitest'
import type { LayoutVariant } from '../../../ui/layout.ts'
import { getGameName, getItemKey, toGameItem } from '../pack.ts'
import { fitRows, shuffleArray, shuffleIntoRows } from './grid.ts'

const items = (count: number) =>
  Array.from({ length: count }, (_, index) => toGameItem({ name: `game ${index}`, path: '', thumb: '' }))
const lengths = (rows: readonly unknown[][]) => rows.map(({ length }) => length)

test.each<[LayoutVariant, number, number[]]>([
  ['portrait', 7, [2, 3, 2]],
  ['landscape', 14, [6, 7, 1]],
  ['tablet', 10, [4, 5, 1]],
  ['tablet-landscape', 15, [7, 8]],
  ['tablet', 0, []],
])('on a %s screen %d tiles lie in rows of %j', (variant, count, expected) => {
  const all = items(count)
  const rows = shuffleIntoRows(all, variant)
  expect(lengths(rows)).toEqual(expected)
  expect(new Set(rows.flat())).toEqual(new Set(all))
})

test('rows stay as they are, unless a turned screen has no room for them', () => {
  const rows = shuffleIntoRows(items(15), 'tablet-landscape')
  expect(fitRows(rows, 'tablet-landscape')).toBe(rows)
  const upright = fitRows(rows, 'tablet')
  expect(lengths(upright)).toEqual([4, 5, 4, 2])
  expect(upright.flat()).toEqual(rows.flat())
  expect(fitRows(upright, 'tablet-landscape')).toBe(upright)
})

test('each place is as likely for every tile', () => {
  const counts = new Map<string, number>()
  for (let round = 0; round < 6000; round++) {
    const order = shuffleArray(['a', 'b', 'c']).join('')
    counts.set(order, (counts.get(order) ?? 0) + 1)
  }
  expect(counts.size).toBe(6)
  for (const count of counts.values()) expect(Math.abs(count - 1000)).toBeLessThan(200)
})

test('keys replace the first blank alone, and games find their folders', () => {
  expect(['Glam Me Up', 'Karaoke'].map(getItemKey)).toEqual(['glam_me up', 'karaoke'])
  expect(['flappy-bird', 'JUMP RUN', 'hat_tower'].map(getGameName)).toEqual(['Flappy Bird', 'Jump run', 'Hat Tower'])
})
