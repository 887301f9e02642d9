import { expect, test } from 'vitest'
import { PaperSize } from './paperSizes.ts'

test.each([
  { width: 1240, height: 1844, paper: '4x6' },
  { width: 1240, height: 1844, isStripChecked: true, paper: '4x6split' },
  { width: 1844, height: 1240, photos: [1, 2], paper: '6x4split' },
  { width: 1844, height: 1240, photos: [1, 2], isStrip: false, paper: '6x4' },
  { width: 2400, height: 1800, paper: '6x8' },
  { width: 1500, height: 1100, paper: '5x35' },
  { width: 1000, height: 1000, paper: '6x4' },
  { width: 650, height: 650, paper: '2x2' },
  { width: 651, height: 650, paper: '6x4' },
])('$width x $height is printed on $paper', ({ paper, ...layout }) => {
  expect(PaperSize.getPaperSize({ numberOfPhotos: 1, photos: [], ...layout })).toBe(paper)
})

test('paper in pixels', () => {
  expect(PaperSize.getSizeInPixels('5x35', 300)).toEqual({ width: 1500, height: 1050 })
  expect(PaperSize.getSizeInPixels('A4', 300)).toEqual({ width: 0, height: 0 })
})
