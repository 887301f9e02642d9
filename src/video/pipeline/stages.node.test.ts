/*
 * Runs the stages' argument lists through FFmpeg and measures the films that come out. Small clips
 * are made for it: one with or without sound, one with white bars at its sides, and one that
 * shakes. Their pictures and sounds are then read back as numbers, for length, brightness,
 * loudness and steadiness.
 */
import { expect, test } from 'vitest'
import { Stabilisation } from '../../core/enums.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { assetPath, externalCache } from '../../platform/files.ts'
import { decode, makeClip, watch } from '../../test/films.ts'
import * as stages from './stages.ts'

const size = { width: 180, height: 320 }

// The last number is the expected length in tenths of a second: cutting the last second off 2
// leaves 10, and 2 seconds at four times the speed leave 5.
test.each([
  ['a silent track', false, stages.addSilence, 20],
  ['silence, in another size', false, (from: string, to: string) => stages.videoFilter(from, to, 0, size), 20],
  ['the second that was cut off', true, (from: string, to: string) => stages.trimVideo(from, to, 2, 0), 10],
  // In a boomerang at six times the speed, the picture is shorter than what was recorded.
  ['more speed', true, (from: string, to: string) => stages.boomerangSpeedFilter(from, to, 4, 0), 5],
])('with %s, sound and picture end together', async (name, isHeard, makeList, tenths) => {
  const output = `${externalCache}/${name}.mp4`
  expect(await executeWithArguments(makeList(await makeClip('clip.mp4', { isHeard }), output))).toBe(true)
  const { picture, sound } = await watch(output)
  // Allows one tenth more or less, for picture and sound alike.
  for (const { length } of [picture, sound]) expect(Math.abs(length - tenths)).toBeLessThan(2)
  expect(Math.max(...sound) > 0.1).toBe(isHeard)
})

test('what is too wide loses its sides, and keeps its sound', async () => {
  const [wide, output] = [`${externalCache}/wide.mp4`, `${externalCache}/narrow.mp4`]
  // The black part covers columns 110 to 210 of 320. A film 90 wide keeps columns 115 to 205, so
  // it is all black, while a squeezed picture would still show white.
  const bars = 'color=black:s=100x180:d=1,pad=320:180:110:0:white'
  expect(await executeWithArguments(['-f', 'lavfi', '-i', bars, '-f', 'lavfi', '-i', 'sine=d=1', wide])).toBe(true)
  expect(await executeWithArguments(stages.videoFilter(wide, output, 0, { width: 90, height: 180 }))).toBe(true)
  const { picture, sound } = await watch(output)
  expect(picture[5]).toBeCloseTo(0, 1)
  expect(sound[5]).toBeCloseTo(1, 0)
})

test('a shaky clip becomes steadier, and most so at the highest level', async () => {
  const shaky = `${externalCache}/shaky.mp4`
  // Sines of unrelated pace move the window over a still photo, up to 20 pixels sideways and 16 up
  // or down, so all change between pictures comes from the shaking.
  const hand = 'scale=480:-2,crop=320:240:80+12*sin(n*1.3)+8*sin(n*2.9):40+10*sin(n*1.7)+6*cos(n*3.1)'
  const still = ['-loop', '1', '-t', '1', '-i', assetPath('art/guests/family.png')]
  expect(await executeWithArguments([...still, '-vf', hand, '-pix_fmt', 'yuv420p', shaky])).toBe(true)
  const changes = [await measureChange(shaky)]
  for (const level of [Stabilisation.LOW, Stabilisation.NORMAL, Stabilisation.MAX]) {
    const [movements, steady] = [`${externalCache}/${level}.trf`, `${externalCache}/${level}.mp4`]
    // Has to run before the next step, which reads the movements from the file written here.
    expect(await executeWithArguments(stages.createTRF(shaky, movements, level))).toBe(true)
    expect(await executeWithArguments(stages.stabilizeVideo(shaky, steady, movements, level))).toBe(true)
    changes.push(await measureChange(steady))
  }
  const [before = 0, low = 0] = changes
  expect(low).toBeLessThan(before / 2)
  // The list starts with the shaky clip and goes on by rising level, so it must already be in
  // falling order.
  expect(changes).toEqual(changes.toSorted((one, other) => other - one))
})

/** How much the middle of a picture differs from that of the one before. */
async function measureChange(film: string) {
  // Only the middle counts, because steadying shifts the picture and disturbs its edges.
  const [width, height] = [200, 150]
  const form = ['-vf', `crop=${width}:${height}`, '-pix_fmt', 'gray', '-f', 'rawvideo']
  const pixels = new Uint8Array(await decode(film, form))
  // Starts one picture in, at byte 30000, so that the same index in the full array is the same
  // point one picture earlier.
  const later = pixels.subarray(width * height)
  return later.reduce((sum, value, index) => sum + Math.abs(value - (pixels[index] ?? 0)), 0) / later.length
}
