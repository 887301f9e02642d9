import { expect, test } from 'vitest'
import { executeWithArguments, getVideoResolution } from '../../core/media/ffmpeg.ts'
import { externalCache, makeFolder } from '../../platform/files.ts'
import { generateBackgroundImageCustom, generateBackgroundImageFit, getImagePortion } from './artwork.ts'

test('artwork is fitted to the wall, and each cell gets its part', async () => {
  const [artwork, wall, cell] = ['artwork', 'wall', 'cell'].map((name) => `${externalCache}/${name}.jpg`) as [
    string,
    string,
    string,
  ]
  await makeFolder(externalCache)
  await executeWithArguments(['-f', 'lavfi', '-i', 'testsrc=size=400x300', '-frames:v', '1', artwork])

  expect(await generateBackgroundImageFit(artwork, wall, { width: 458, height: 272 })).toBe(true)
  expect(await getVideoResolution(wall)).toEqual({ width: 458, height: 272 })
  expect(await getImagePortion(wall, cell, { width: 22, height: 34 }, 45.8411, 136.3404)).toBe(true)
  expect(await getVideoResolution(cell)).toEqual({ width: 22, height: 34 })

  const placing = { canvasWidth: 458, canvasHeight: 272, imageWidth: 229, imageHeight: 136.5, x: 10.5, y: 0 }
  expect(await generateBackgroundImageCustom(artwork, wall, placing)).toBe(true)
  expect(await getVideoResolution(wall)).toEqual({ width: 458, height: 272 })
})
