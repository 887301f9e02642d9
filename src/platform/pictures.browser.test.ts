import { expect, test } from 'vitest'
import { executeWithArguments } from '../core/media/ffmpeg.ts'
import { externalCache } from './files.ts'
import { isEmptyTransparentPNG } from './pictures.ts'

test.each([
  ['nothing', 'color=red@0:s=1240x1844,format=rgba', true],
  [
    'a single faint dot',
    'color=red@0:s=1240x1844,format=rgba,drawbox=x=1239:y=1843:w=1:h=1:color=red@0.01:replace=1',
    false,
  ],
  ['a photo', 'color=red:s=40x60', false],
])('a PNG that shows %s', async (name, source, isEmpty) => {
  const path = `${externalCache}/${name}.png`
  await executeWithArguments(['-f', 'lavfi', '-i', source, '-frames:v', '1', path, '-y'])
  expect(await isEmptyTransparentPNG(path)).toBe(isEmpty)
})

test('a PNG that is missing is not called empty', async () => {
  expect(await isEmptyTransparentPNG(`${externalCache}/none.png`)).toBe(false)
})
