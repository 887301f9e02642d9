import { type Preferences, readPreferences } from '../../../core/preferences.ts'
import { watchPreferences } from '../../../core/watchPreferences.ts'
import { loadPersonMask, releasePersonMask } from '../../../platform/workers/personMask.ts'
import { usesBackgrounds } from '../../../processing/background/usesBackgrounds.ts'

/** Loads what tells guests from their background, as long as the open event may need it: the first time takes long. */
export function loadMask() {
  let isLoaded = false
  return watchPreferences(
    ['eventID', 'selectedPhotoFilters', 'mosaicLayoutEnablePhoto', 'mosaicLayoutBgRemoval'],
    () => {
      const isNeeded = cutsOutGuests(readPreferences())
      if (isNeeded === isLoaded) return
      isLoaded = isNeeded
      if (isNeeded) loadPersonMask()
      else releasePersonMask()
    },
  )
}

/** Also when the service does it: without internet, the device steps in. */
function cutsOutGuests(preferences: Readonly<Preferences>) {
  const { eventID, selectedPhotoFilters, mosaicLayoutEnablePhoto, mosaicLayoutBgRemoval } = preferences
  const inMosaic = mosaicLayoutEnablePhoto && mosaicLayoutBgRemoval
  return eventID !== null && (usesBackgrounds(preferences) || selectedPhotoFilters.glam != null || inMosaic)
}
