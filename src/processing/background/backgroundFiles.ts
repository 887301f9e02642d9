// The backgrounds that photos can have: the operator's own, then those of the gallery.
import { getNameFromPath, isImage } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { readPaths } from '../../event/files/assets.ts'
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
