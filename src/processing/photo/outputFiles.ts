// The files of a photo result, all under its name: the gallery's picture with its thumbnail, the sheet for the printers,
// and copies of the camera's photos.
import { debugLog, deleteFile } from '../../core/log/debugLog.ts'
import type { Size } from '../../core/media/boxes.ts'
import { getNameFromPath, thumbnailName } from '../../core/media/fileTypes.ts'
import { copy, type Done, exists, externalFiles, list, put } from '../../platform/files.ts'
import { encodePicture } from '../../platform/workers/encoder.ts'
import type { FinishedResult } from '../../queue/results.ts'
import type { Photo } from './layers.ts'

const JPEG_QUALITY = 0.92

/** Address of a result in the gallery. */
export const getMediaPath = (fileName: string) => `file://${externalFiles}/gallery/${fileName}`

/**
 * Files a finished picture in the gallery; false when it can't be kept. Of a strip sheet the guests get one strip, and the
 * printers the whole. The gallery's picture comes last, when all that belongs to it is there.
 */
export async function processPhoto(
  picture: HTMLCanvasElement,
  isStrip: boolean,
  template: Size,
  fileName: string,
): Promise<boolean> {
  const kept = isStrip ? crop(picture, firstStrip(template)) : picture
  const [jpeg, sheet] = await Promise.all([
    encode(kept, 'image/jpeg'),
    isStrip ? encode(picture, 'image/jpeg') : undefined,
    getThumbnailCrop(kept, fileName),
  ])
  if (sheet && !(await keep(`print-strips/${fileName}`, sheet))) return false
  return keep(`gallery/${fileName}`, jpeg)
}

/** The upper strip of a wide sheet, the left one of any other. */
const firstStrip = ({ width, height }: Size): Size =>
  width > height ? { width, height: height / 2 } : { width: width / 2, height }

/** Makes the small picture for the gallery's grid. A result without one is a result all the same. */
async function getThumbnailCrop(picture: HTMLCanvasElement, fileName: string) {
  const { width, height } = picture
  const small = crop(picture, picture, { width: width / 3, height: height / 3 })
  await keep(`gallery/thumbnails/${thumbnailName(fileName)}`, await encode(small, 'image/png'))
}

/** The upper left part of a picture, in its own or another size. */
function crop(picture: HTMLCanvasElement, part: Size, size = part) {
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(size.width)
  canvas.height = Math.round(size.height)
  const context = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, part.width, part.height, 0, 0, canvas.width, canvas.height)
  return canvas
}

export const encode = async (picture: HTMLCanvasElement, type: string) =>
  encodePicture(await createImageBitmap(picture), { type, quality: JPEG_QUALITY })

async function keep(place: string, content?: Blob) {
  const kept: Done = content
    ? await put(`${externalFiles}/${place}`, content)
    : { ok: false, reason: 'the picture is too large' }
  if (!kept.ok) debugLog(`Processing photo: can't keep ${place}: ${kept.reason}`)
  return kept.ok
}

/** Copies a file, and notes it in the log. */
export async function copyFile(from: string, to: string): Promise<Done> {
  const done = await copy(from, to)
  const what = `${from}. To: ${to}`
  debugLog(done.ok ? `Copied file successfully: ${what}` : `Fail copying file: ${what}. Error: ${done.reason}`)
  return done
}

/** "12-20260101-180000.000-photo-4x6.jpg" and its second photo make "original_12-1-20260101-180000.000-photo.jpg". */
function originalName(fileName: string, index: number, photo: string) {
  const [session, day, time, type] = fileName.split('-')
  return `original_${session}-${index}-${day}-${time}-${type}.${photo.split('.').at(-1)}`
}

/** Keeps the photos as the camera took them. */
export const keepOriginals = (fileName: string, photos: readonly Photo[]) =>
  Promise.all(
    photos.map(({ path }, index) =>
      copyFile(path, `${externalFiles}/originals/${originalName(fileName, index, path)}`),
    ),
  )

/** Deletes all files of a result that nobody wants, with the copies of its photos unless they are kept. */
export async function discardResult(
  { mediaPath, printableGifPath, mosaicPath }: Partial<FinishedResult>,
  keepsOriginals = false,
) {
  const names = [mediaPath, printableGifPath, mosaicPath].flatMap((path) => (path ? [getNameFromPath(path)] : []))
  const originals = keepsOriginals ? [] : ((await list(`${externalFiles}/originals`)) ?? [])
  const paths = names.flatMap((name) => [
    `${externalFiles}/gallery/thumbnails/${thumbnailName(name)}`,
    `${externalFiles}/gallery/${name}`,
    `${externalFiles}/print-strips/${name}`,
    `${externalFiles}/rendered/${name}`,
    ...originals.filter((file) => isOriginalOf(name, file.name)).map(({ path }) => path),
  ])
  await Promise.all(paths.map(async (path) => (await exists(path)) && deleteFile(path)))
}

/** Whether the file is what the camera took for a result. */
export function isOriginalOf(name: string, file: string) {
  const [session, day, time] = name.split('-')
  return file === `original_${name}` || (file.startsWith(`original_${session}-`) && file.includes(`-${day}-${time}-`))
}
