import { beforeAll, expect, test } from 'vitest'
import { exists, externalCache, externalFiles, write } from '../../platform/files.ts'
import { readPixels } from '../../test/readPixels.ts'
import { executeWithArguments, getVideoResolution } from './ffmpeg.ts'
import { beautifyPhoto, posterizePhoto, replaceDarkLightColorInPhoto } from './photoFilters.ts'

/** Red grows from the left to the right, green falls, and blue is dark, then bright. */
const photo = `${externalFiles}/photo.png`
const colors = Array.from({ length: 256 }, (_, x) => [x, 255 - x, x < 100 ? 40 : 220])

beforeAll(async () => {
  const source = "nullsrc=s=256x32,format=gbrp,geq=r='X':g='255-X':b='if(lt(X,100),40,220)'"
  expect(await executeWithArguments(['-f', 'lavfi', '-i', source, '-frames:v', '1', photo])).toBe(true)
})

/** The colours of a picture's middle row. */
async function readRow(path: string) {
  const { width, at } = await readPixels(path)
  return Array.from({ length: width }, (_, x) => at(x, 16))
}

test('the test picture is what it says', async () => expect(await readRow(photo)).toEqual(colors))

/** Five times the mean of 11 neighbours. */
function blur(values: number[], times = 5): number[] {
  if (!times) return values
  const at = (x: number) => values[Math.min(255, Math.max(0, x))] ?? 0
  const mean = (x: number) => Array.from({ length: 11 }, (_, near) => at(x + near - 5)).reduce((a, b) => a + b) / 11
  return blur(
    values.map((_, x) => mean(x)),
    times - 1,
  )
}

test.each([
  [1, 0.5],
  [0.4, 0.2],
  [0, 0.005],
])('the beautifier adds a soft picture: intensity %d, opacity %d', async (intensity, opacity) => {
  const path = await beautifyPhoto(`file://${photo}`, intensity)
  expect(path).toBe(`${externalCache}/cache1-photo.png`)
  const row = await readRow(path)
  for (const channel of [0, 1, 2]) {
    const values = colors.map((color) => color[channel] ?? 0)
    const soft = blur(values)
    for (let x = 40; x < 216; x += 5) {
      const merged = Math.min(255, Math.max(0, (values[x] ?? 0) + (soft[x] ?? 0) - 128))
      const expected = (values[x] ?? 0) * (1 - opacity) + merged * opacity
      expect(Math.abs((row[x]?.[channel] ?? 0) - expected), `${channel} at ${x}`).toBeLessThan(3)
    }
  }
})

test('a photo becomes grey in four levels, then has two colours', async () => {
  const grey = await posterizePhoto(photo)
  expect(grey).toBe(`${externalCache}/cache1-photo.png`)
  const levels = colors.map((color) => Math.round(255 * 0.33 * color.filter((part) => part >= 120).length))
  const row = await readRow(grey)
  for (const [x, level] of levels.entries())
    for (const part of row[x] ?? []) expect(Math.abs(part - level), `${x}`).toBeLessThan(2)

  const path = await replaceDarkLightColorInPhoto(photo, 2, '#212969', '6D913C')
  expect(path).toBe(`${externalCache}/cache2-photo.png`)
  const [dark, light] = [
    [33, 41, 105],
    [109, 145, 60],
  ]
  expect(await readRow(path)).toEqual(colors.map((color) => color.map((part, at) => (part <= 128 ? dark : light)[at])))
})

test('the sample shows the effect, and photos that fail are answered as the filter promises', async () => {
  const sample = await beautifyPhoto('', 1)
  expect(sample).toBe(`${externalCache}/cache1-original-photo-file.png`)
  expect(await getVideoResolution(sample)).toEqual({ width: 960, height: 1280 })
  expect(await exists(`${externalFiles}/original-photo-file.png`)).toBe(false)

  const broken = `${externalFiles}/broken.png`
  await write(broken, 'no photo')
  expect(await beautifyPhoto(broken, 1)).toBe('')
  expect(await posterizePhoto(broken)).toBe(broken)
  expect(await replaceDarkLightColorInPhoto(broken, 0, '#000000', '#ffffff')).toBe(broken)
  await expect(replaceDarkLightColorInPhoto(photo, 0, 'black', '#ffffff')).rejects.toThrow('Invalid hex color: black')
})
