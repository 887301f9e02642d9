import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createDslr } from '../../../host/devices/dslr.ts'
import { openPaths } from '../../../host/paths.ts'
import { plugInDslr } from '../../../test/devices/dslr.ts'
import { config } from '../config.ts'
import { exists, externalCache, fileAddress } from '../files.ts'
import { capture, getDeviceName } from './dslr.ts'

/** The start of a JPEG, and what tells one from the other. */
const pictures = [1, 2, 3].map((n) => Buffer.concat([Buffer.from([0xff, 0xd8]), Buffer.alloc(200_000, n)]))

let camera: Awaited<ReturnType<typeof plugInDslr>>
beforeEach(async () => {
  camera = await plugInDslr(...pictures)
  Object.assign(config, { DSLR_PORT: camera.port })
})
afterEach(() => camera.unplug())

let photos = 0

/** Which of the pictures a guest gets. */
async function take() {
  const path = `${externalCache}/guests/photo ${++photos}.jpg`
  const taken = await capture(path)
  expect(await exists(path)).toBe(taken)
  if (!taken) return undefined
  const photo = Buffer.from(await (await fetch(fileAddress(path))).arrayBuffer())
  return pictures.findIndex((picture) => picture.equals(photo))
}

test('each guest gets the photo of their own shot, whoever else presses the button', async () => {
  expect(await take()).toBe(0)
  camera.press()
  expect(await take()).toBe(2)
  camera.press('B.NEF', 'B.JPG')
  expect(await Promise.all([take(), getDeviceName(), take()])).toEqual([1, 'Test DSLR', 2])
})

test.each(['../../../photo.JPG', 'a/b.JPG', '-$(id) "%n.JPG', 'PHOTO'])(
  'the name "%s" of a photo leads nowhere, and holds up no later one',
  async (name) => {
    const { nameOf } = camera
    camera.nameOf = () => name
    expect(await take()).toBe(name.endsWith('%n.JPG') ? 0 : undefined)
    camera.nameOf = nameOf
    expect(await take()).toBe(1)
  },
)

test.each([
  [['JPG', 'NEF'], 0],
  [['NEF', 'JPG'], 0],
  [['JPG', 'NEF'], 1000],
  [['NEF', 'JPG'], 1000],
])('a camera that is set to %j gives each guest their JPEG, also with %i ms in between', async (formats, pause) => {
  Object.assign(camera, { formats, pause })
  expect([await take(), await take(), await take()]).toEqual([0, 1, 2])
})

test('a camera that comes back is found, wherever it broke off', async () => {
  expect(await getDeviceName()).toBe('Test DSLR')
  await camera.unplug()
  expect(await Promise.all([getDeviceName(), getDeviceName(), take()])).toEqual(['', '', undefined])
  await camera.plugIn()
  expect(await getDeviceName()).toBe('Test DSLR')
  camera.breaksOff = true
  expect(await take()).toBe(undefined)
  await camera.plugIn()
  expect(await take()).toBe(1)
  // Faster than anybody asks.
  await camera.unplug()
  await camera.plugIn()
  expect(await take()).toBe(2)
})

test('a shutter that never comes holds up nobody for long', async () => {
  camera.shutter = 60_000
  expect(await take()).toBe(undefined)
  camera.shutter = 300
  expect(await take()).toBe(0)
})

test('a photo in a format that the booth cannot read is none', async () => {
  camera.pictures.unshift(Buffer.alloc(200_000))
  expect(await take()).toBe(undefined)
})

test('a booth without the program has no camera', async () => {
  await camera.unplug()
  vi.stubEnv('PATH', '')
  expect(await getDeviceName()).toBe('')
  vi.unstubAllEnvs()
})

test('the camera is free when the page has left', async () => {
  const data = await mkdtemp(join(tmpdir(), 'booth-'))
  const left = new AbortController()
  const { getName } = createDslr(await openPaths(data), left.signal)
  expect(await getName(camera.port)).toEqual({ ok: true, name: 'Test DSLR' })
  left.abort()
  await expect.poll(camera.countConnections).toBe(0)
  await rm(data, { recursive: true })
})
