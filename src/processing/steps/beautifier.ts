import { beautifyPhoto } from '../../core/media/photoFilters.ts'
import { makeFolder } from '../../platform/files.ts'
import type { Step } from '../job.ts'

/** Smooths the skin. A photo for which that fails stays as it is. */
export const smoothSkin: Step = (photos, { preferences, folder, signal }) => {
  const [intensity] = preferences.selectedPhotoFilters.effectBeautifierIntensity
  return Promise.all(
    photos.map(async (photo, index) => {
      const ownFolder = `${folder}/beautifier-${index}`
      await makeFolder(ownFolder)
      const path = await beautifyPhoto(photo.path, intensity, { folder: ownFolder, signal })
      return path ? { ...photo, path } : photo
    }),
  )
}
