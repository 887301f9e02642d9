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
