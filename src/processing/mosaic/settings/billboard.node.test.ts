/*
 * Checks the wall's size in pixels, centimetres and inches for templates of several shapes, and
 * that a wall lacking a template, columns or rows has none.
 */
import { expect, test } from 'vitest'
import { measureBillboard } from './billboard.ts'

/**
 * Only three preferences matter to the measure, so no full set is needed.
 */
const measure = (template: string | null, mosaicLayoutColumns: number, mosaicLayoutRows: number) =>
  measureBillboard({ mosaicLayoutOverlay: template, mosaicLayoutColumns, mosaicLayoutRows })

// In the first row a photo is 4 by 6 inches: 20 columns give 20 × 1240 = 24800 px and 80 inches, 8
// rows give 48. Centimetres aren't rounded, hence 167.64000000000001.
test.each([
  ['{"width":1240,"height":1844}', 20, 8, '24800 px - 203.2 cm - 80"', '14752 px - 121.92 cm - 48"'],
  ['{"width":600,"height":600}', 33, 1, '19800 px - 167.64000000000001 cm - 66"', '600 px - 5.08 cm - 2"'],
  ['{"width":1500,"height":1050}', 1, 1, '1500 px - 12.7 cm - 5"', '1050 px - 8.89 cm - 3.5"'],
  // It lies the other way round on its paper.
  ['{"width":2100,"height":1500}', 1, 2, '2100 px - 17.78 cm - 7"', '3000 px - 25.4 cm - 10"'],
  // No paper has this size.
  ['{"width":1000,"height":3000}', 1, 1, '1000 px - 15.24 cm - 6"', '3000 px - 10.16 cm - 4"'],
  ['{"id":7}', 2, 2, '0 px - 0 cm - 0"', '0 px - 0 cm - 0"'],
  ['{"width":"wide","height":1844}', 2, 2, '0 px - 0 cm - 0"', '0 px - 0 cm - 0"'],
])('photos of %s in %i columns and %i rows', (template, columns, rows, width, height) => {
  expect(measure(template, columns, rows)).toEqual({ photos: columns * rows, width, height })
})

test.each([
  ['no template', null, 20, 8],
  ['a template that can’t be read', '{"width":', 20, 8],
  ['no columns', '{"width":1240,"height":1844}', 0, 8],
  ['no rows', '{"width":1240,"height":1844}', 20, 0],
])('a wall with %s has no size', (_, template, columns, rows) => {
  expect(measure(template, columns, rows)).toBeUndefined()
})
