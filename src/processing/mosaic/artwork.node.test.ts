/*
 * Draws test pictures with ffmpeg, has them put on a wall or behind guests, and reads the results
 * back. The first test is about sizes, the second compares single pixels with a calculated place,
 * and the third gives moving pictures to functions that have to write a still one. All of them
 * write into the same cache folder.
 */
import { expect, test } from 'vitest'
import { executeWithArguments, getVideoResolution } from '../../core/media/ffmpeg.ts'
import { externalCache, makeFolder } from '../../platform/files.ts'
import { readPixels } from '../../test/readPixels.ts'
import { addBackgroundImage } from '../background/removeBackground.ts'
import { generateBackgroundImageCustom, generateBackgroundImageFit, getImagePortion } from './artwork.ts'

test('artwork is fitted to the wall, and each cell gets its part', async () => {
  const [artwork, wall, cell] = ['artwork', 'wall', 'cell'].map((name) => `${externalCache}/${name}.jpg`) as [
    string,
    string,
    string,
  ]
  // The tests further down write into this folder without making it themselves.
  await makeFolder(externalCache)
  // Without a duration testsrc never ends, so it is the limit of one frame that stops ffmpeg.
  await executeWithArguments(['-f', 'lavfi', '-i', 'testsrc=size=400x300', '-frames:v', '1', artwork])

  expect(await generateBackgroundImageFit(artwork, wall, { width: 458, height: 272 })).toBe(true)
  expect(await getVideoResolution(wall)).toEqual({ width: 458, height: 272 })
  // A cell's place on the wall is seldom a whole number of pixels, but its size has to be exactly
  // as asked.
  expect(await getImagePortion(wall, cell, { width: 22, height: 34 }, 45.8411, 136.3404)).toBe(true)
  expect(await getVideoResolution(cell)).toEqual({ width: 22, height: 34 })

  // Half pixels in the height and the place must not change the size of the wall, which is that of
  // the canvas.
  const placing = { canvasWidth: 458, canvasHeight: 272, imageWidth: 229, imageHeight: 136.5, x: 10.5, y: 0 }
  expect(await generateBackgroundImageCustom(artwork, wall, placing)).toBe(true)
  expect(await getVideoResolution(wall)).toEqual({ width: 458, height: 272 })
})

// The wall is 101 by 61, so odd in both directions. At the lower right corner the artwork would
// reach 70 + 60 = 130 and 31 + 40 = 71 and has to be cut; beside the wall it ends at -60 + 60 = 0,
// and everything stays white.
test.each([
  ['inside', { imageWidth: 60, imageHeight: 40, x: 20, y: 10 }],
  ['over the upper left corner', { imageWidth: 60, imageHeight: 40.5, x: -20, y: -10.5 }],
  ['over the lower right corner', { imageWidth: 60, imageHeight: 40, x: 70, y: 31 }],
  ['larger than the wall', { imageWidth: 300, imageHeight: 200, x: -100, y: 0 }],
  ['as large as the wall', { imageWidth: 101, imageHeight: 61, x: 0, y: 0 }],
  ['beside the wall', { imageWidth: 60, imageHeight: 40, x: -60, y: 0 }],
])('artwork %s lies where it was put', async (_, place) => {
  const [artwork, wall] = [`${externalCache}/artwork.jpg`, `${externalCache}/wall.png`]
  // Red and green tell how far a place lies from the left and from the top.
  const source = "nullsrc=s=200x200,format=gbrp,geq=r='X':g='Y':b=0"
  // Quality 2 keeps the JPEG's colours close to the source, as they are measured below. The
  // artwork of the test before is overwritten.
  await executeWithArguments(['-f', 'lavfi', '-i', source, '-frames:v', '1', '-q:v', '2', '-y', artwork])
  expect(await generateBackgroundImageCustom(artwork, wall, { canvasWidth: 101, canvasHeight: 61, ...place })).toBe(
    true,
  )
  const { width, height, at } = await readPixels(wall)
  expect([width, height]).toEqual([101, 61])
  // The first and last column and row are among the points, because errors of a single pixel show
  // at the edges.
  for (const x of [0, 15, 35, 50, 75, 100])
    for (const y of [0, 5, 15, 25, 35, 60]) {
      // Measured from the middle of a pixel, hence the 0.5. For the artwork inside, x = 50 gives
      // (50.5 - 20) / 60 = 0.508 and so a red of about 102; y = 25 gives (25.5 - 10) / 40 = 0.3875
      // and a green of 77.5.
      const [across, down] = [(x + 0.5 - place.x) / place.imageWidth, (y + 0.5 - place.y) / place.imageHeight]
      const isOn = across > 0 && across < 1 && down > 0 && down < 1
      // The source is 200 pixels wide and high with its colour equal to the position, so a
      // fraction times 200 is the colour. Where no artwork lies, the wall is white.
      const expected = isOn ? [200 * across, 200 * down, 0] : [255, 255, 255]
      const far = at(x, y).map((part, channel) => Math.abs(part - (expected[channel] ?? 0)))
      // Scaling and JPEG shift the colours a little, so the worst channel may be off by less than
      // 8. The message names the point, as one test checks 36 of them.
      expect(Math.max(...far), `${x}, ${y}: ${at(x, y)}, not ${expected}`).toBeLessThan(8)
    }
})

test('a picture that moves stands still behind guests and on the wall', async () => {
  const place = (name: string) => `${externalCache}/${name}`
  const [moving, guests] = [place('moving.gif'), place('guests.png')]
  // One second of testsrc gives a GIF of many frames, while each function below has a single
  // picture to write.
  await executeWithArguments(['-f', 'lavfi', '-i', 'testsrc=d=1:s=40x30', moving])
  // Red with an alpha of 0, kept by the rgba format: guests who are wholly transparent, in front
  // of the moving background.
  await executeWithArguments(['-f', 'lavfi', '-i', 'color=red@0:s=40x30,format=rgba', '-frames:v', '1', guests])
  const size = { width: 40, height: 30 }
  const placing = { canvasWidth: 40, canvasHeight: 30, imageWidth: 40, imageHeight: 30, x: 0, y: 0 }
  expect(await addBackgroundImage(moving, guests, place('behind.png'), size)).toBe(true)
  expect(await generateBackgroundImageFit(moving, place('fitted.jpg'), size)).toBe(true)
  expect(await generateBackgroundImageCustom(moving, place('placed.jpg'), placing)).toBe(true)
})
