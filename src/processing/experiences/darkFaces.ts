import { BRIGHT } from '../../core/media/photoFilters.ts'
import { put } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { detectFaces, type Face } from '../../platform/workers/faces.ts'

/**
 * Lights the faces of which little but teeth would be light in a posterised picture, so that eyes, nose and mouth are darker
 * than the skin there, too. All else stays as it is.
 */
export async function lightDarkFaces(path: string) {
  const [faces, picture] = await Promise.all([detectFaces(path), loadPicture(path)])
  if (!picture) return
  const { width, height } = picture
  const canvas = new OffscreenCanvas(width, height)
  const pen = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D
  pen.drawImage(picture, 0, 0)
  const dark = faces.flatMap((face) => {
    const tones = readTones(picture, face)
    const middle = Math.max(1, tones[tones.length / 2] ?? BRIGHT)
    const isDark = tones.filter((tone) => tone >= BRIGHT).length < 0.4 * tones.length
    return isDark ? [{ face, light: BRIGHT / (0.85 * middle) }] : []
  })
  for (const { face, light } of dark) {
    const [x, y] = [(face.left + face.width / 2) * width, (face.top + face.height / 2) * height]
    pen.save()
    pen.beginPath()
    pen.ellipse(x, y, 0.44 * face.width * width, 0.52 * face.height * height, 0, 0, 2 * Math.PI)
    pen.clip()
    pen.filter = `brightness(${light})`
    pen.drawImage(picture, 0, 0)
    pen.restore()
  }
  picture.close()
  if (dark.length > 0) await put(path, await canvas.convertToBlob())
}

/** The side of the square to which a face is drawn: enough for its shades, and too little for the camera's noise. */
const SIDE = 32

/** How bright the points in the middle of a face are, the darkest first. Two bright parts of a colour make one bright. */
function readTones(picture: ImageBitmap, { left, top, width, height }: Face) {
  const pen = new OffscreenCanvas(SIDE, SIDE).getContext('2d') as OffscreenCanvasRenderingContext2D
  pen.imageSmoothingQuality = 'high'
  const [x, y] = [(left + width / 4) * picture.width, (top + height / 4) * picture.height]
  pen.drawImage(picture, x, y, (width / 2) * picture.width, (height / 2) * picture.height, 0, 0, SIDE, SIDE)
  const { data } = pen.getImageData(0, 0, SIDE, SIDE)
  const tones = Array.from({ length: SIDE ** 2 }, (_, point) => {
    const [, middle = 0] = [...data.subarray(4 * point, 4 * point + 3)].sort((one, other) => one - other)
    return middle
  })
  return tones.sort((one, other) => one - other)
}
