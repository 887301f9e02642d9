import { loadPicture } from '../../../platform/pictures.ts'

/** Pixels. Nobody sees more of it. */
const WIDTH = 96
const RADIUS = 6

/**
 * The address of a blurred copy; undefined when there is no picture. It is drawn once, and small: the browser's own filter
 * would blur the whole screen again with each frame that plays above it.
 */
export async function blur(path: string) {
  const picture = await loadPicture(path)
  if (!picture) return undefined
  const canvas = document.createElement('canvas')
  canvas.width = WIDTH
  canvas.height = (WIDTH * picture.height) / picture.width
  const pen = canvas.getContext('2d')
  if (pen) {
    pen.filter = `blur(${RADIUS}px)`
    // Past its edges: there it would fade into nothing.
    pen.drawImage(picture, -RADIUS, -RADIUS, canvas.width + 2 * RADIUS, canvas.height + 2 * RADIUS)
  }
  picture.close()
  return canvas.toDataURL()
}
