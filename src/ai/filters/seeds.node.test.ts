import { afterEach, expect, test } from 'vitest'
import { setRandom } from '../../core/values/random.ts'
import { followSeed, type Seeding } from './seeds.ts'

afterEach(() => setRandom())

test.each<[what: string, steps: Parameters<typeof followSeed>[1][], seeds: number[]]>([
  ['the same words look different each time', ['generates', 'made', 'generates', 'made'], [1, 2]],
  ['other words keep the look once', ['generates', 'made', 'edited', 'generates', 'made', 'generates'], [1, 1, 2]],
  ['other words keep it until they are made', ['generates', 'made', 'edited', 'generates', 'generates'], [1, 1, 1]],
  ['words that made nothing have no look to keep', ['generates', 'generates'], [1, 2]],
])('%s', (_, steps, seeds) => {
  let draws = 0
  setRandom(() => ++draws / 9_000_000_000)
  let seeding: Seeding = { isEdited: false }
  const sent = steps.flatMap((step) => {
    seeding = followSeed(seeding, step)
    return step === 'generates' ? [seeding.seed] : []
  })
  expect(sent).toEqual(seeds.map((seed) => 1_000_000_000 + seed))
})

test.each([
  [0, 1_000_000_000],
  [1 - Number.EPSILON, 9_999_999_999],
])('a seed has ten digits, also at the ends of the dice', (fraction, seed) => {
  setRandom(() => fraction)
  expect(followSeed({ isEdited: false }, 'generates').seed).toBe(seed)
})
