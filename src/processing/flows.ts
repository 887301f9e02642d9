// Which way a capture takes to its result.
import { CameraType, KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import type { ProcessParams } from './params.ts'

export type Flow =
  /** The clips of one video, still on the GoPro. */
  | 'goproClips'
  | 'clips'
  | 'goproVideo'
  | 'video'
  /** So many of the newest photos on the GoPro. */
  | 'goproPhotos'
  | 'experience'
  | 'ai'
  | 'background'
  | 'photos'

const clipTypes: KalvionSessionType[] = [
  KalvionSessionType.slomo,
  KalvionSessionType.boomerang,
  KalvionSessionType.video,
]

type Capture = Pick<ProcessParams, 'sessionType' | 'originalVideo' | 'fileArray'>

export function chooseFlow(
  { sessionType, originalVideo, fileArray }: Capture,
  preferences: Readonly<Preferences>,
): Flow {
  const onGoPro = originalVideo === CameraType.GOPRO
  if (clipTypes.includes(sessionType) || (sessionType === KalvionSessionType.animatedVideoGif && originalVideo)) {
    const { multiVideo, videoExtraClips } = preferences
    if (sessionType === KalvionSessionType.video && multiVideo && videoExtraClips)
      return onGoPro ? 'goproClips' : 'clips'
    return onGoPro ? 'goproVideo' : 'video'
  }
  if (typeof fileArray === 'number') return 'goproPhotos'
  if (preferences.experienceBoothEnabled) return 'experience'
  if (sessionType === KalvionSessionType.photoAI) return 'ai'
  return fileArray && hasBackground(preferences) ? 'background' : 'photos'
}

/** Whether the photos get another background. */
export function hasBackground({ selectedPhotoFilters }: Readonly<Preferences>) {
  const { selectedPath, selectedPaths, randomFixedPath, random, stripBackgrounds } =
    selectedPhotoFilters.backgroundGallery
  return !!selectedPath || selectedPaths.length > 0 || !!randomFixedPath || random || stripBackgrounds.length > 0
}

/** Who shows a finished photo. */
export type Audience = 'television' | 'earlySharing' | 'sharingPage'

export function chooseAudience(preferences: Readonly<Preferences>): Audience {
  const { externalScreen, tvFunctionsShowSession, tvFunctionsShowBoth } = preferences
  const { earlySharing, sharingMethodSms, sharingMethodEmail, sharingMethodWhatsapp } = preferences
  if (externalScreen && (tvFunctionsShowSession || tvFunctionsShowBoth)) return 'television'
  if (earlySharing && (sharingMethodSms || sharingMethodEmail || sharingMethodWhatsapp)) return 'earlySharing'
  return 'sharingPage'
}
