// The previews of templates on this device, which the operator's pages list by session type.
import { debugLog } from '../../core/log/debugLog.ts'
import { isInEventFolder } from '../../core/media/templates.ts'
import { readPreferences } from '../../core/preferences.ts'
import { externalFiles, list } from '../../platform/files.ts'
import { readPictureSize } from '../../platform/pictures.ts'
import { findDesign } from './overlays.ts'

export type OverlayPreviewFile = {
  path: string
  /** The picture's shape. */
  name: 'square' | 'portrait' | 'landscape'
  /** In pixels, such as "1080x1920". */
  size: string
  key: string
  /** When it was last written, in milliseconds; 0 when nobody looked. */
  modified: number
}

/** For photos, AI photos and printed GIFs a list each; none at all when the files can't be read. */
export const getCustomPhotoOverlays = () =>
  listOverlays({ photo: 'photo', photo_ai: 'photoAI', animatedgif: 'gif' }, 'Reading custom overlay files error')

/** For videos, slow motion, boomerangs and animated GIFs a list each; none at all when the files can't be read. */
export const getCustomVideoOverlays = () =>
  listOverlays(
    { video: 'video', slomo: 'slomo', boomerang: 'boomerang', animatedvideogif: 'gif' },
    'External Screen animations - Reading files error',
  )

/** The words begin the keys of a session type's files. */
async function listOverlays(words: Record<string, string>, failure: string) {
  try {
    const previews = await listPreviews()
    const lists: OverlayPreviewFile[][] = []
    for (const [type, word] of Object.entries(words)) {
      const files: OverlayPreviewFile[] = []
      const own = findOwnOverlay(type)
      if (own) files.push({ ...(await describe(own)), key: word })
      for (const { path, modified, position } of previews.filter((preview) => preview.type === type))
        files.push({ ...(await describe(path, modified)), key: `${word}_${position}` })
      lists.push(files)
    }
    return lists
  } catch (error) {
    debugLog(`${failure}: ${error}`)
    return []
  }
}

/** All previews, each with its position among all files of the folder. */
export async function listPreviews() {
  const files = await list(`${externalFiles}/overlays`, (reason) => {
    throw new Error(reason)
  })
  return (files ?? [])
    .sort((one, other) => one.name.localeCompare(other.name))
    .flatMap(({ name, path, modified }, position) => {
      // The first such words are ours. Those after them may be part of a name that the event's owner gave.
      const [, type, kind] = /_([a-z_]+?)_(overlay|background|preview|captions|positioning)_/.exec(name) ?? []
      return kind === 'preview' ? [{ type, path, modified, position }] : []
    })
}

/** An event of the older backend has one template a session type, in its own folder. */
function findOwnOverlay(type: string) {
  const preferences = readPreferences()
  const design = findDesign(type)
  const overlay = design && preferences[design.field].overlays[0]
  return overlay && isInEventFolder(preferences, overlay)
    ? `${externalFiles}/event/${preferences.folderName}/${overlay}`
    : undefined
}

async function describe(path: string, modified = 0): Promise<Omit<OverlayPreviewFile, 'key'>> {
  const size = await readPictureSize(path)
  if (!size) throw new Error(`no picture: ${path}`)
  const { width, height } = size
  const name = height === width ? 'square' : height > width ? 'portrait' : 'landscape'
  return { path, name, size: `${width}x${height}`, modified }
}
