// The backgrounds that photos can have: the operator's own, then those of the gallery.
import { getNameFromPath, isImage } from '../../core/fileTypes.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import type { DownloadedFileSetting } from '../../core/records.ts'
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
  const { filename } = getOwnBackgrounds(preferences)
  return [
    ...filename.map((path, index) => ({ path, name: getNameFromPath(path), nr: index + 1 })),
    ...gallery.map(({ path, name, size }, index) => ({ path, name, nr: index + 1, size })),
  ]
}

/** None while the field holds anything but a list. */
export const getOwnBackgrounds = ({ bgBackgroundFilesUser: held }: Readonly<Preferences>): DownloadedFileSetting =>
  typeof held === 'object' && Array.isArray(held?.filename) ? held : { filename: [], id: [] }
