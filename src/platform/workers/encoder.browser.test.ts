import { expect, test, vi } from 'vitest'
import { encodePicture } from './encoder.ts'

const pack = async (type: string) =>
  (await encodePicture(await createImageBitmap(new ImageData(40, 30)), { type }))?.type

test('pictures are packed, also after a worker could not be started', async () => {
  vi.stubGlobal(
    'Worker',
    class extends EventTarget {
      postMessage = () => this.dispatchEvent(new Event('error'))
    },
  )
  expect([await pack('image/png'), await pack('image/png')]).toEqual([undefined, undefined])
  vi.unstubAllGlobals()
  const types = ['image/png', 'image/jpeg', 'image/png']
  expect(await Promise.all(types.map(pack))).toEqual(types)
})
