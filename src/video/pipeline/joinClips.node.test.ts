/*
 * Joins generated clips with `mergeVideoClips` and compares brightness and loudness at chosen
 * tenths of a second with what each clip should show there. Clips that can't be joined must give
 * `false`, not an exception.
 */
import { expect, test } from 'vitest'
import { externalCache } from '../../platform/files.ts'
import { makeClip, watch } from '../../test/films.ts'
import { mergeVideoClips } from './joinClips.ts'

test('clips follow each other, backwards, slower, with another rate, and without a sound of their own', async () => {
  const clip = await makeClip('clip.mp4')
  const silent = await makeClip('silent.mp4', { isHeard: false, seconds: 1, rate: 25 })
  const output = `${externalCache}/joined.mp4`
  const slowlyBack = [{ type: 'reverse' }, { type: 'speed', value: 0.5 }] as const
  const clips = [
    { path: silent, adjustments: [] },
    { path: clip, adjustments: slowlyBack },
    { path: clip, adjustments: [] },
  ]
  expect(await mergeVideoClips(clips, output)).toBe(true)
  const { picture, sound } = await watch(output)
  // One second, two at half speed, and two more: 1 + 4 + 2 = 7.
  expect(picture.length / 10).toBeCloseTo(7, 0)
  expect(Math.abs(sound.length - picture.length)).toBeLessThan(2)
  // Tenth 20 is one second into the slow reversed clip, so half a second back from its end: 1.5 of
  // 2 seconds, or 0.75.
  const expected = { 5: [0.5, 0], 20: [0.75, 0.75], 40: [0.25, 0.25], 65: [0.75, 0.75] }
  for (const [tenth, [bright = 0, loud = 0]] of Object.entries(expected)) {
    // A missing tenth becomes NaN, which fails the comparison.
    expect(Math.abs((picture[Number(tenth)] ?? Number.NaN) - bright)).toBeLessThan(0.1)
    expect(Math.abs((sound[Number(tenth)] ?? Number.NaN) - loud)).toBeLessThan(0.1)
  }
})

test.each([
  ['of different sizes', () => makeClip('wide.mp4', { size: '320x180' })],
  ['of which one is gone', () => `${externalCache}/gone.mp4`],
])('clips %s give no film', async (_, makeOther) => {
  const clips = [await makeClip('clip.mp4'), await makeOther()].map((path) => ({ path, adjustments: [] }))
  expect(await mergeVideoClips(clips, `${externalCache}/none.mp4`)).toBe(false)
})
