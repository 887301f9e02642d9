import { expect, test } from 'vitest'
import { choosePageSize, generateSizeAliases } from './pageSizes.ts'

test.each([
  ['4x6', '4x6, 6x4'],
  ['4x6split', '4x6split, 6splitx4, 4x6 split, 6x4 split'],
  ['6x4split', '6x4split, 4splitx6, 6x4 split, 4x6 split'],
  ['6x4 split', '6x4 split, 4 splitx6'],
  ['5x35', '5x35, 35x5, 5x3,5, 5x3.5, 3,5x5, 3.5x5'],
  ['6x6', '6x6'],
  ['A4', 'A4'],
])('%s may also be called %s', (size, aliases) => {
  expect(generateSizeAliases(size).join(', ')).toBe(aliases)
})

test.each([
  ['4x6split', ['4x6', '6x4 split'], '6x4 split'],
  ['5x7', ['6x8', '7x5'], '7x5'],
  ['5x7', [], '6x4'],
])('a picture for %s, where there is %j, is printed on %s', (wanted, offered, size) => {
  expect(choosePageSize(wanted, offered)).toBe(size)
})
