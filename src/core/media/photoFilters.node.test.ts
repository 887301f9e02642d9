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
  const soft = [0, 1, 2].map((channel) => blur(colors.map((color) => color[channel] ?? 0)))
  for (let x = 40; x < 216; x += 5) {
    const [red = 0, green = 0, blue = 0] = soft.map((values) => values[x] ?? 0)
    const raised = Math.max(0, 130 - (0.299 * red + 0.587 * green + 0.114 * blue))
    for (const [channel, value] of [red, green, blue].entries()) {
      const before = colors[x]?.[channel] ?? 0
      const merged = limit(before + limit(value + raised) - 128)
      const expected = before * (1 - opacity) + merged * opacity
      expect(Math.abs((row[x]?.[channel] ?? 0) - expected), `${channel} at ${x}`).toBeLessThan(3)
    }
  }
})

const limit = (part: number) => Math.min(255, Math.max(0, part))

test.each([
  ['jpg', 'yuvj420p'],
  ['png', 'rgba'],
])('no skin gets darker, nor another hue: %s', async (ending, pixels) => {
  const guest = `${externalFiles}/guest.${ending}`
  const skins = ['bd8c66', 'a9683f', '744427', '3a2820'].flatMap((skin) => [
    '-f',
    'lavfi',
    '-i',
    `color=0x${skin}:s=64x64`,
  ])
  const graph = ['-filter_complex', `hstack=4,format=${pixels}`]
  expect(await executeWithArguments([...skins, ...graph, '-frames:v', '1', guest])).toBe(true)
  const before = await readRow(guest)
  const after = await readRow(await beautifyPhoto(guest, 1))
  for (const x of [32, 96, 160, 224]) {
    const [[red = 0, green = 0, blue = 0], [newRed = 0, newGreen = 0, newBlue = 0]] = [before[x] ?? [], after[x] ?? []]
    expect(0.3 * (newRed - red) + 0.59 * (newGreen - green) + 0.11 * (newBlue - blue), `${x}`).toBeGreaterThan(-2)
    expect((newGreen - newBlue) / (newRed - newBlue), `${x}`).toBeCloseTo((green - blue) / (red - blue), 1)
  }
})

test('what is transparent stays so', async () => {
  const guest = `${externalFiles}/veil.png`
  const source = "color=white:s=256x32,format=rgba,geq=r=90:g=60:b=40:a='X'"
  expect(await executeWithArguments(['-f', 'lavfi', '-i', source, '-frames:v', '1', guest])).toBe(true)
  const [before, after] = await Promise.all(
    [guest, await beautifyPhoto(guest, 1)].map(async (path, index) => {
      const alpha = `${externalFiles}/alpha-${index}.png`
      expect(await executeWithArguments(['-i', path, '-vf', 'alphaextract', alpha])).toBe(true)
      return alpha
    }),
  )
  const row = await readRow(after as string)
  for (const [x, [alpha = 0]] of (await readRow(before as string)).entries())
    expect(Math.abs((row[x]?.[0] ?? 0) - alpha), `${x}`).toBeLessThan(2)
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
