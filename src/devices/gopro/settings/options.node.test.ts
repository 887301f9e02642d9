import { expect, test } from 'vitest'
import type { GoproModel } from '../goPro.ts'
import { getSlomoRates, getStabilisations } from './options.ts'

test.each<[GoproModel | undefined, number[], number[]]>([
  [undefined, [0], []],
  ['HERO7 Black', [0], [60, 120]],
  ['HERO8 Black', [0], [60, 120]],
  ['HERO9 Black', [0, 1, 2, 3], [60, 120, 240]],
  ['HERO10 Black', [0, 2, 3, 100], [60, 120, 240]],
  ['HERO11 Black', [0, 1, 3, 4], [60, 120, 240]],
  ['HERO11 Black Mini', [0, 1, 3, 4], [60, 120, 240]],
  ['HERO12 Black', [0, 1, 4], [60, 120, 240]],
  ['HERO13 Black', [0, 1, 4], [60, 120, 240]],
  ['Other model', [0], [60, 120]],
])('%s has the stabilisations %j and the rates %j', (model, stabilisations, rates) => {
  expect(getStabilisations(model)).toEqual(stabilisations)
  expect(getSlomoRates(model)).toEqual(rates)
})
