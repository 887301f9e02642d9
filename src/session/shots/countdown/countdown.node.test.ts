import { expect, test } from 'vitest'
import { defaultPreferences } from '../../../core/preferences.ts'
import { countBubbles } from './countdown.ts'

test.each([
  ['[{"recordTime":3},{"recordTime":5}]', 2],
  ['[{"recordTime":3}]', 0],
  ['', 0],
  ['[{"recordTime":', 0],
  ['null', 0],
])('a video with the clips %j has %i marks above its countdown', (videoExtraClips, marks) => {
  expect(countBubbles('video', 1, { ...defaultPreferences, multiVideo: true, videoExtraClips })).toBe(marks)
})
