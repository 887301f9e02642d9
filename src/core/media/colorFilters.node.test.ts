import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../preferences.ts'
import { colorFilterPresets, glamEffect, photoColorChain, replaceRange } from './colorFilters.ts'

type Filters = Preferences['selectedPhotoFilters']

const chain = (filters: Partial<Filters>) =>
  photoColorChain({
    ...defaultPreferences,
    selectedPhotoFilters: { ...defaultPreferences.selectedPhotoFilters, ...filters },
  })

/** What becomes of a colour. */
const apply = (matrix: number[], color: number[]) =>
  [0, 5, 10].map((row) =>
    [...color, 1, 1].reduce((sum, value, column) => sum + value * (matrix[row + column] ?? Number.NaN), 0),
  )

const negative = colorFilterPresets.find(({ id }) => id === 27)?.filter as number[]

test.each([
  [0.2, 1.2],
  [0.05, 1.05],
  [0, 1],
  [0.01, 1.01],
  [1, 2],
  [0.30000000000000004, 1.3],
])('a slider at %d is the factor %d', (amount, factor) => {
  expect(replaceRange(amount)).toBe(factor)
})

test.each<[string, Partial<Filters>, number[], number[]]>([
  ['black and white', { blackwhite: true }, [1, 0, 0], [0.2126, 0.2126, 0.2126]],
  ['half black and white', { blackwhite: true, blackwhitePercentage: [0.5, 1] }, [1, 0, 0], [0.6063, 0.1063, 0.1063]],
  ['glam, however it is stored', { glam: true }, [0, 0, 1], [0.0722, 0.0722, 0.0722]],
  ['brightness', { brightness: true, brightnessPercentage: [0.5, 1] }, [0.2, 0.4, 0.6], [0.3, 0.6, 0.9]],
  ['contrast', { contrast: true, contrastPercentage: [1, 1] }, [0.5, 0.6, 0.25], [0.5, 0.7, 0]],
  ['the filter first', { colorFilter: negative, brightness: true, brightnessPercentage: [1, 1] }, [1, 1, 1], [0, 0, 0]],
])('photos change by %s', (_, filters, before, after) => {
  const changed = apply(chain(filters), before)
  for (const [index, value] of after.entries()) expect(changed[index]).toBeCloseTo(value)
})

test('without effects there is nothing to do', () => {
  expect(chain({})).toEqual([])
  expect(chain({ saturate: true, saturatePercentage: [0, 1] })).toEqual([])
})

test('every colour filter and look is a whole matrix that leaves the picture solid', () => {
  expect(colorFilterPresets).toHaveLength(28)
  for (const matrix of [...colorFilterPresets.map(({ filter }) => filter), glamEffect()]) {
    expect(matrix).toHaveLength(20)
    expect(matrix.slice(15)).toEqual([0, 0, 0, 1, 0])
    expect(matrix.every(Number.isFinite)).toBe(true)
  }
})
