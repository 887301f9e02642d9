// The part of the event's preferences that tells what stands behind guests.
import type { Preferences } from '../../core/preferences.ts'

export type Gallery = Readonly<Preferences['selectedPhotoFilters']['backgroundGallery']>

export const withGallery = ({ selectedPhotoFilters }: Readonly<Preferences>, change: Partial<Gallery>) => ({
  selectedPhotoFilters: {
    ...selectedPhotoFilters,
    backgroundGallery: {
      ...selectedPhotoFilters.backgroundGallery,
      ...change,
    } as Preferences['selectedPhotoFilters']['backgroundGallery'],
  },
})

/** The backgrounds that operators have chosen for photos: one for all, or one for each of a strip. None when they are drawn. */
export function getChosen({ random, randomFixed, stripBackgrounds, selectedPath }: Gallery) {
  if (random || randomFixed) return []
  if (stripBackgrounds.length > 0) return stripBackgrounds
  return selectedPath ? [selectedPath] : []
}
