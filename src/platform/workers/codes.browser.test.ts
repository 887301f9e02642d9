import { toCanvas } from 'qrcode'
import { afterEach, expect, test, vi } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { setSpeed } from '../../core/clock.ts'
import { useCamera } from '../../devices/camera/useCamera.tsx'
import { put } from '../files.ts'
import { readCodesInFile } from './codes.ts'

afterEach(() => vi.restoreAllMocks())

const text = JSON.stringify({ event_id: 300101, key: 'a1b2c3d4-0101-4000-8000-000000300101', version: 1, env: 'prod' })

/** A camera's picture of somebody who holds up a code. */
async function draw({ size = 300, turned = 0, tilted = 0, dark = '#111', light = '#fff' }) {
  const code = document.createElement('canvas')
  await toCanvas(code, text, { margin: 4, scale: 8, color: { dark, light } })
  const picture = Object.assign(document.createElement('canvas'), { width: 1920, height: 1080 })
  const pen = picture.getContext('2d') as CanvasRenderingContext2D
  pen.fillStyle = '#6b5a4d'
  pen.fillRect(0, 0, 1920, 1080)
  pen.translate(700, 600)
  pen.transform(1, tilted, 0, 1, 0, 0)
  pen.rotate(turned)
  pen.drawImage(code, -size / 2, -size / 2, size, size)
  return picture
}

const pack = (picture: HTMLCanvasElement) =>
  new Promise<Blob>((resolve) => picture.toBlob((blob) => resolve(blob as Blob), 'image/jpeg', 0.8))

test.each([
  ['near the camera', { size: 900 }],
  ['small', { size: 90 }],
  ['turned and tilted', { turned: 0.5, tilted: 0.3 }],
  ['upside down', { turned: 3 }],
  ['on a dark screen', { dark: '#eee', light: '#15151a' }],
])('a code is read: %s', async (_, look) => {
  await put('/kalvion/cache/code.jpg', await pack(await draw(look)))
  expect(await readCodesInFile('/kalvion/cache/code.jpg')).toEqual([{ type: 'qr', value: text }])
})

test('a code that was saved without its background is read', async () => {
  const code = document.createElement('canvas')
  await toCanvas(code, text, { scale: 8, color: { light: '#0000' } })
  await put(
    '/kalvion/cache/code.png',
    await new Promise<Blob>((resolve) => code.toBlob((blob) => resolve(blob as Blob))),
  )
  expect(await readCodesInFile('/kalvion/cache/code.png')).toEqual([{ type: 'qr', value: text }])
})

test('pictures without codes, and files that are none, have no codes', async () => {
  await put('/kalvion/cache/plain.jpg', await pack(document.createElement('canvas')))
  await put('/kalvion/cache/text.jpg', new Blob(['no picture']))
  for (const name of ['plain', 'text', 'missing'])
    expect(await readCodesInFile(`/kalvion/cache/${name}.jpg`)).toEqual([])
})

test('a reader that has fallen silent is replaced', async () => {
  const picture = await draw({})
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => picture.captureStream())
  const redraw = setInterval(() => picture.getContext('2d')?.fillRect(0, 0, 1, 1), 50)
  const post = vi.spyOn(Worker.prototype, 'postMessage').mockImplementationOnce(() => {})
  const { result, unmount } = await renderHook(() => useCamera('back', 'cover', true))
  await expect.poll(() => post.mock.calls.length).toBe(1)
  setSpeed(20)
  await expect.poll(() => post.mock.calls.length).toBeGreaterThan(1)
  setSpeed(1)
  await expect.poll(() => result.current.barcode).toEqual([{ type: 'qr', value: text }])
  expect(new Set(post.mock.contexts).size).toBeGreaterThan(1)
  await unmount()
  clearInterval(redraw)
})

test('the live picture is scanned again and again, for a screen that asks for it', async () => {
  const picture = await draw({})
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => picture.captureStream())
  // A stream brings a picture only when something changes.
  const redraw = setInterval(() => picture.getContext('2d')?.fillRect(0, 0, 1, 1), 50)
  const { result, unmount } = await renderHook(() => useCamera('back', 'cover', true))
  await expect.poll(() => result.current.barcode).toEqual([{ type: 'qr', value: text }])
  const first = result.current.barcode
  await expect.poll(() => result.current.barcode).not.toBe(first)
  await unmount()
  clearInterval(redraw)
})
