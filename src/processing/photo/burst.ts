// The photos of an animated GIF: a frame of its film for each, and all of them on a sheet to print.
import { KalvionSessionType } from '../../core/enums.ts'
import { createFileName } from '../../core/media/mediaNames.ts'
import { put } from '../../platform/files.ts'
import type { Job } from '../job.ts'
import { compose } from './compose.ts'
import { draw } from './draw.ts'
import { layers, type Photo } from './layers.ts'
import { getLinks } from './links.ts'
import { encode, getMediaPath, processPhoto } from './outputFiles.ts'

/** Answers the paths of the frames, in the order of the photos; undefined when one can't be made. */
export async function drawFrames(photos: readonly Photo[], { params, preferences, folder, fileName, signal }: Job) {
  const { template, sessionType } = params
  const links = await getLinks(template, fileName)
  const frames: string[] = []
  for (const frame of photos.keys()) {
    if (signal.aborted) return undefined
    const composition = { purpose: 'frame', template, sessionType, photos, frame, links } as const
    const drawn = await draw(template, layers(composition, preferences))
    const jpeg = drawn && (await encode(drawn, 'image/jpeg'))
    const path = `${folder}/cache-photo-${frame}.jpg`
    if (!jpeg || !(await put(path, jpeg)).ok) return undefined
    frames.push(path)
  }
  return frames
}

/** Files the sheet in the gallery, with the film that it belongs to. False when it can't be made. */
export async function drawSheet(photos: readonly Photo[], { params, preferences, fileName, add }: Job) {
  const { sessionType, templatePrintableGif: template, overlayURLPrintableGif: overlayURL, backgroundURL } = params
  // Many events have none.
  if (!template) return true
  const name = createFileName(preferences.sessionID ?? 0, KalvionSessionType.animatedgif, template)
  await add({ printableGifPath: getMediaPath(name) })
  const links = await getLinks(template, fileName)
  const composition = { purpose: 'sheet', template, sessionType, photos, overlayURL, backgroundURL, links } as const
  const finished = await compose(composition, preferences)
  return !!finished && processPhoto(finished.picture, finished.isStrip, template, name)
}
