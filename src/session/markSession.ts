import type { KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import { isPhotoType } from '../core/sessionTypes.ts'

/** What other screens must know of a session that begins. */
export function markSession(now: Readonly<Preferences>, sessionType: KalvionSessionType): Partial<Preferences> {
  const { backgroundGallery } = now.selectedPhotoFilters
  const onTelevision = now.externalScreen && (now.tvFunctionsShowSession || now.tvFunctionsShowBoth)
  return {
    selectedPhotoFilters: {
      ...now.selectedPhotoFilters,
      backgroundGallery: { ...backgroundGallery, selectedPaths: [] },
    },
    ...(onTelevision && {
      exScreenSessionType: sessionType,
      [isPhotoType(sessionType) ? 'exScreenPhotoSessionInProgress' : 'exScreenVideoSessionInProgress']: true,
    }),
  }
}
