import { expect, test } from 'vitest'
import { cutCountdown } from './countdown.ts'

test.each([
  ['the built-in one', { ip: 0, op: 330, fr: 30 }, 3, [210, 330]],
  ['the built-in one', { ip: 0, op: 330, fr: 30 }, 0, [300, 330]],
  ['ten seconds that end on their last frame', { ip: 0, op: 299, fr: 30 }, 5, [150, 299]],
  ['sixty frames a second', { ip: 0, op: 660, fr: 60 }, 3, [420, 660]],
  ['a short one', { ip: 0, op: 200, fr: 30 }, 3, [0, 200]],
])('%s %o counts %i with the frames %o', (_, film, seconds, frames) => {
  expect(cutCountdown({ ...film, layers: [] }, seconds)).toEqual(frames)
})
