import { expect, onTestFinished, test, vi } from 'vitest'
import { pass, setSpeed } from '../../core/clock.ts'
import { colorAt } from '../../test/colors.ts'
import { assetPath, externalCache } from '../files.ts'
import { loadPicture } from '../pictures.ts'
import { loadPersonMask, makePersonMask, releasePersonMask } from './personMask.ts'

const photo = assetPath('art/guests/couple.png')
const mask = `${externalCache}/mask.png`

test('pictures get their own masks, also when they come at once, and after the library was released', async () => {
  loadPersonMask()
  const names = ['couple', 'friends'] as const
  const make = (name: string) => makePersonMask(assetPath(`art/guests/${name}.png`), `${externalCache}/${name}.png`)
  expect(await Promise.all(names.map(make))).toEqual([true, true])
  const masks = (await Promise.all(names.map((name) => loadPicture(`${externalCache}/${name}.png`)))) as ImageBitmap[]
  // Only friends stand so far to the left. Guests are whole down to the edge.
  expect(masks.map((one) => [one.width, one.height, colorAt(one, 300, 1070), colorAt(one, 1100, 1070)])).toEqual([
    [1920, 1080, [0, 0, 0], [255, 255, 255]],
    [1920, 1080, [255, 255, 255], [255, 255, 255]],
  ])
  releasePersonMask()
  expect(await make('couple')).toBe(true)
})

test('a worker that stays silent is replaced', async () => {
  await releasePersonMask()
  const [postMessage, terminate] = [vi.fn(), vi.fn()]
  vi.stubGlobal(
    'Worker',
    class {
      postMessage = postMessage
      terminate = terminate
    },
  )
  onTestFinished(() => void vi.unstubAllGlobals())
  setSpeed(0)
  const made = makePersonMask(photo, mask)
  await expect.poll(() => postMessage.mock.calls.length).toBe(2)
  await pass(60_000)
  expect(await made).toBe(false)
  expect(terminate).toHaveBeenCalled()

  vi.unstubAllGlobals()
  setSpeed(1)
  expect(await makePersonMask(photo, mask)).toBe(true)
})
