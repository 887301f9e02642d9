import { getGuestFolder } from '../../core/guest.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { put } from '../../platform/files.ts'
import { loadPicture } from '../../platform/pictures.ts'
import { encodePicture } from '../../platform/workers/encoder.ts'
import type { FaceRecord } from './useFaces.ts'

/** Makes a picture of a face alone, and answers its path; empty when that fails. */
export async function cropFace(photo: string, { id, left, top, width, height }: FaceRecord) {
  const path = `${getGuestFolder()}/face-${id}-${getNameFromPath(photo)}`
  const picture = await loadPicture(photo)
  if (!picture) return ''
  const [x, y, w, h] = [left * picture.width, top * picture.height, width * picture.width, height * picture.height]
  const face = await createImageBitmap(picture, Math.round(x), Math.round(y), Math.round(w), Math.round(h))
  picture.close()
  const content = await encodePicture(face, { type: 'image/jpeg', quality: 0.95 })
  return content && (await put(path, content)).ok ? path : ''
}
