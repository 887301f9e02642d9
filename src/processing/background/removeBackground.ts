// Cuts the guests out of a photo, and puts them in front of another background.
import { KalvionSessionType } from '../../core/enums.ts'
import { internetConnection } from '../../core/internet/network.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import type { Size } from '../../core/media/boxes.ts'
import { executeWithArguments, getVideoResolution, onePicture, resizeImageToJPG } from '../../core/media/ffmpeg.ts'
import { createFileName } from '../../core/media/mediaNames.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { TemplateLayout } from '../../core/records.ts'
import { download, exists, makeFolder } from '../../platform/files.ts'
import { services } from '../../platform/internet/services.ts'
import { makePersonMask } from '../../platform/workers/personMask.ts'
import type { Job } from '../job.ts'
import { type Photo, photoIndex } from '../photo/layers.ts'
import { drawBackground } from './backgroundFiles.ts'

/** How long guests may wait for it: each cut-out may take its time online, and the first one here. */
export const REMOVAL_LIMIT = 360_000

type Options = {
  /** Used in place of the event's. */
  background?: string
  /** Asks the online service, whatever the settings say. */
  online?: boolean
  /** A tile of the mosaic has no background, and is never sent anywhere. */
  isMosaic?: boolean
}

/**
 * Answers the new picture's path, as large as the photo's place in the template; an empty text when it failed. A photo whose
 * guests chose no background keeps its own. All files on the way lie in the folder.
 */
export async function removeBackground(
  photos: readonly Photo[],
  index: number,
  template: TemplateLayout,
  { folder, preferences }: Pick<Job, 'folder' | 'preferences'>,
  { background, online, isMosaic }: Options = {},
): Promise<string> {
  const photo = photos[index]
  if (!photo) return ''
  const type = isMosaic ? KalvionSessionType.mosaic : KalvionSessionType.photo
  const name = `${folder}/${createFileName(preferences.sessionID ?? 0, type, template)}`
  const cutOut = `${name}-removed.png`
  const size = sizeOf(index, template)
  const { onlineRemove, transparentBg } = preferences.selectedPhotoFilters.backgroundGallery
  const isAlone = transparentBg || isMosaic
  const behind = isAlone ? undefined : background || (await chooseBackground(preferences, index))
  if (behind === '') return photo.path

  // FFmpeg makes none.
  await makeFolder(folder)
  const goesOnline = (online || onlineRemove) && !isMosaic && (await internetConnection())
  if (goesOnline && !(await cutOutOnline(photo.path, cutOut, size, name))) return ''
  if (!(await exists(cutOut)) && !(await cutOutHere(photo.path, cutOut, size, name))) return ''
  if (isAlone) return cutOut

  const finished = `${name}.png`
  if (behind && (await addBackgroundImage(behind, cutOut, finished, size))) return finished
  debugLog("Cannot remove background from image: 'Error Adding background'")
  return ''
}

/** Of the photo's place in the template. */
function sizeOf(index: number, template: TemplateLayout): Size {
  const photos = template.photos ?? []
  const place = photos.find((slot, position) => photoIndex({ template }, slot, position) === index)
  const { width = 0, height = 0 } = place ?? photos[0] ?? template
  // Of a part of a pixel, FFmpeg's filters make different sizes, and refuse the photo.
  return { width: Math.round(width), height: Math.round(height) }
}

/** False when the device should not try it either. Without a file it should. */
async function cutOutOnline(photo: string, cutOut: string, size: Size, name: string) {
  const crop = `${name}-crop.jpg`
  // Otherwise the guests would shrink with what their place cuts off, and hang in the air.
  if (!(await cropImage(photo, crop, size))) return true
  const { status, image } = await removeOnline(crop)
  if (status === 200) {
    const { ok, reason } = await download(image, cutOut)
    if (!ok) debugLog(`Cannot download cropped Image: ${reason}`)
    return true
  }
  if (status === 500 || status === 504) return true
  debugLog("Cannot remove background ONLINE: 'Error removing background'")
  return false
}

/** Has the service cut the guests out. `image` is the address of the result; 400 also stands for no answer. */
export async function removeOnline(path: string): Promise<{ status: number; image: string }> {
  const answer = await services.ai.post('/rembg', { parts: [{ name: 'image', file: path, type: 'image/jpeg' }] })
  if (answer.status !== 200) return { status: answer.status || 400, image: '' }
  const reply = answer.json<{ image?: unknown }>()
  return reply ? { status: 200, image: String(reply.image ?? '') } : { status: 400, image: '' }
}

async function cutOutHere(photo: string, cutOut: string, size: Size, name: string) {
  const [crop, mask] = [`${name}-crop.png`, `${name}-mask.png`]
  return (
    (await cropImage(photo, crop, size)) && (await makePersonMask(crop, mask)) && removeWithMask(crop, mask, cutOut)
  )
}

export const cropImage = resizeImageToJPG

/** These files are gone in a minute: guests would wait longer for smaller ones. */
const quickly = ['-compression_level', '1']

/** Makes a picture transparent where the mask is black. */
export const removeWithMask = (picture: string, mask: string, output: string) =>
  executeWithArguments([
    ...['-i', picture, '-i', mask],
    ...['-filter_complex', '[1]boxblur=2[mask]; [0][mask]alphamerge', ...quickly, output],
  ])

/**
 * The first that applies: a new one for each photo, one for all, one for each place, or what was chosen. An empty text for
 * a photo that keeps its own.
 */
export async function chooseBackground(preferences: Readonly<Preferences>, index: number) {
  const { random, randomFixed, randomFixedPath, stripBackgrounds, selectedPaths, selectedPath } =
    preferences.selectedPhotoFilters.backgroundGallery
  if (random) return drawBackground(preferences)
  if (randomFixed) return randomFixedPath
  if (stripBackgrounds.length > 0) return stripBackgrounds[index] || stripBackgrounds[0]
  return selectedPaths[index] ?? selectedPath
}

/** The background fills the size, with the guests as large as fits in its middle. */
export async function addBackgroundImage(background: string, cutOut: string, output: string, size: Size) {
  const { width, height } = size
  const guests = await getVideoResolution(cutOut)
  if (!guests) return false
  const graph = [
    `[1:v]scale=${width}:${height}:force_original_aspect_ratio=increase, crop=${width}:${height} [bg]`,
    `[0:v]scale=${guests.width >= width ? `${width}:-1` : `-1:${height}`} [img]`,
    '[bg][img]overlay=(W-w)/2:(H-h)/2',
  ]
  const form = [...onePicture, ...quickly, output]
  return executeWithArguments(['-i', cutOut, '-i', background, '-filter_complex', graph.join(';'), ...form])
}
