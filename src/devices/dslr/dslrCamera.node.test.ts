/*
 * Takes photos through `dslrCamera` from a simulated DSLR on a local port, and checks how they are
 * turned and how long a missing camera is waited for. The pictures are drawn and turned by ffmpeg,
 * and judged by their pixels.
 */
import { expect, test, vi } from 'vitest'
import { plugInDslr } from '../../../test/devices/dslr.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { config } from '../../platform/config.ts'
import { externalCache, fileAddress, remove } from '../../platform/files.ts'
import { readPixels } from '../../test/readPixels.ts'
import { dslrCamera } from './dslrCamera.ts'

/** White, with a black corner at its upper left. */
async function drawPicture() {
  const path = `${externalCache}/picture.jpg`
  const corner = 'drawbox=w=32:h=32:t=fill:color=black'
  await executeWithArguments(['-f', 'lavfi', '-i', 'color=white:s=96x64', '-vf', corner, '-frames:v', '1', path])
  const content = await (await fetch(fileAddress(path))).arrayBuffer()
  remove(path)
  return Buffer.from(content)
}

// The corner is 32 pixels wide in a picture of 96 by 64. Turned by 90 degrees clockwise, the
// picture is 64 by 96 and the corner lies at the upper right, from x = 32 to 64, so the pixel at
// 56, 8 is black.
test.each([
  { degrees: 0, width: 96, corner: [8, 8] },
  { degrees: 90, width: 64, corner: [56, 8] },
  { degrees: -90, width: 64, corner: [8, 88] },
  { degrees: 180, width: 96, corner: [88, 56] },
] as const)('guests get their photo turned by $degrees degrees', async ({ degrees, width, corner: [x, y] }) => {
  // Node has no such function, and `takePhoto` has the picture prepared as a bitmap.
  vi.stubGlobal('createImageBitmap', async () => undefined)
  const camera = await plugInDslr(await drawPicture())
  Object.assign(config, { DSLR_PORT: camera.port })
  updatePreferences({ dslrPhotoRotation: degrees })
  const photo = await dslrCamera.takePhoto()
  const picture = await readPixels(photo?.path ?? '')
  expect(picture.width).toBe(width)
  // JPEG doesn't keep black exactly, so dark is enough.
  expect(picture.at(x, y)[0]).toBeLessThan(50)
  await camera.unplug()
})

test('a camera that was there is waited for', async () => {
  const camera = await plugInDslr()
  Object.assign(config, { DSLR_PORT: camera.port })
  const close = dslrCamera.open('photo')
  expect(await dslrCamera.getReady()).toBe(true)
  await camera.unplug()
  // Not awaited yet: it has to be waiting while the camera is plugged in again. It does so only
  // because the call before has found the camera.
  const isReady = dslrCamera.getReady()
  await new Promise((resolve) => setTimeout(resolve, 1000))
  await camera.plugIn()
  expect(await isReady).toBe(true)
  await camera.unplug()
  close()
  // A new session forgets that the camera was there, so the first empty answer is final.
  dslrCamera.open('photo')
  expect(await dslrCamera.getReady()).toBe(false)
})
