import type { Preferences } from '../../core/preferences.ts'

/** Whether the photos get another background. */
export function hasBackground({ selectedPhotoFilters }: Readonly<Preferences>) {
  const { selectedPath, selectedPaths, randomFixedPath, random, stripBackgrounds } =
    selectedPhotoFilters.backgroundGallery
  return !!selectedPath || selectedPaths.some(Boolean) || !!randomFixedPath || random || stripBackgrounds.length > 0
}

/** Whether photos of this event can get one: some are only chosen in a session. */
export function usesBackgrounds(preferences: Readonly<Preferences>) {
  const { selectInSession, selectOnceInSession, randomFixed } = preferences.selectedPhotoFilters.backgroundGallery
  return hasBackground(preferences) || selectInSession || selectOnceInSession || randomFixed
}
