import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { externalFiles, put, remove } from '../platform/files.ts'
import { Picture } from './Picture.tsx'

const path = `${externalFiles}/custom-ai-scenes/beach.png`

test('a picture that takes the place of a removed one of its name is drawn anew', async () => {
  const shapes: number[] = []
  for (const width of [100, 200]) {
    const canvas = new OffscreenCanvas(width, 100)
    canvas.getContext('2d')
    await put(path, await canvas.convertToBlob())
    const { container, unmount } = await render(<Picture address={`file:///${path}`} longest={300} />)
    await expect.poll(() => container.querySelector('img')?.naturalWidth).toBeTruthy()
    shapes.push(container.querySelector('img')?.naturalWidth ?? 0)
    await unmount()
    await remove(path)
  }
  expect(shapes).toEqual([100, 200])
})

test('a photo that was taken upright stands upright', async () => {
  const canvas = new OffscreenCanvas(200, 100)
  canvas.getContext('2d')
  const photo = await canvas.convertToBlob({ type: 'image/jpeg' })
  // Phones store it on its side, and say so: the 6 means a quarter turn.
  const exif = '\xff\xe1\0\x22Exif\0\0II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0\x06\0\0\0\0\0\0\0'
  const turn = Uint8Array.from(exif, (letter) => letter.charCodeAt(0))
  await put(path, new Blob([photo.slice(0, 2), turn, photo.slice(2)]))
  const { container } = await render(<Picture address={path} longest={80} />)
  const picture = () => container.querySelector('img')
  await expect.poll(() => [picture()?.naturalWidth, picture()?.naturalHeight]).toEqual([40, 80])
})
