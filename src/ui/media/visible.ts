// Whether there is anything to see in a file. It is judged by its name, as by all that show it.
import { getVideoResolution } from '../../core/media/ffmpeg.ts'
import { isJSON, isVideo } from '../../core/media/fileTypes.ts'
import { readDocument } from '../../platform/documents.ts'
import { decodePicture } from './atHand.ts'
import type { LottieDocument } from './prepare.ts'

/** Undefined when the file holds none that plays. */
export async function readAnimation(path: string) {
  const document = (await readDocument(path)) as Partial<LottieDocument> | null | undefined
  const { fr = 0, ip = 0, op = 0, layers } = document ?? {}
  const canPlay = fr > 0 && op > ip && Array.isArray(layers) && layers.length > 0
  return canPlay ? (document as LottieDocument) : undefined
}

/** False for a picture, a film or an animation that is none. */
export async function isVisible(path: string) {
  if (isJSON(path)) return !!(await readAnimation(path))
  if (isVideo(path)) return !!(await getVideoResolution(path))
  return (await decodePicture(path)).naturalWidth > 0
}
