// The backgrounds that photos can have: the operator's own, then those of the gallery.
import { getNameFromPath, isImage } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { pickOne } from '../../core/values/random.ts'
import { readPaths } from '../../event/files/assets.ts'
import { exists } from '../../platform/files.ts'
import { getFiles } from './gallery.ts'

export interface BackgroundFileEntry {
  path: string
  name: string
  /** Counted from 1 among the operator's own, or in the gallery. */
  nr: number
  /** Only pictures of the gallery have one. */
  size?: number
}

export async function listBackgrounds(preferences = readPreferences()): Promise<BackgroundFileEntry[]> {
  const { customOnly } = preferences.selectedPhotoFilters.backgroundGallery
  // While the gallery arrives, its archive lies there too.
  const gallery = customOnly ? [] : (await getFiles()).filter(({ name }) => isImage(name))
  return [
    ...readPaths(preferences, 'bg_background_files_user').map((path, index) => ({
      path,
      name: getNameFromPath(path),
      nr: index + 1,
    })),
    ...gallery.map(({ path, name, size }, index) => ({ path, name, nr: index + 1, size })),
  ]
}

/** Those whose files are there. The operator's own may have failed to arrive. */
export async function listPresent(preferences = readPreferences()) {
  const files = await listBackgrounds(preferences)
  const areThere = await Promise.all(files.map(({ path }) => exists(path)))
  return files.filter((_, position) => areThere[position])
}

/** Draws one from the gallery, or from the operator's own when there are no others. */
export async function drawBackground(preferences = readPreferences()) {
  const files = await listPresent(preferences)
  const gallery = files.filter(({ size }) => size !== undefined)
  return pickOne(gallery.length > 0 ? gallery : files)?.path
}
