// What follows a photo.
import { KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import type { TemplateAndOverlay } from './templates.ts'

export type StepAfterPhoto =
  /** The guest looks at the photo, and may take it again. */
  | 'retakePrompt'
  | 'backgroundForPhoto'
  /** The next photo, after a screen that tells how many are left. */
  | 'interlude'
  /** The next photo, with the camera picture in view. */
  | 'nextPhoto'
  | 'backgroundForAll'
  | 'randomBackground'
  | 'finished'

export interface TakenPhotos {
  sessionType: KalvionSessionType
  taken: number
  due: number
  /** The guest has seen the retake prompt and goes on. */
  accepted?: boolean
  /** Backgrounds that the guest has chosen in this session. */
  backgrounds?: number
}

export function stepAfterPhoto(
  { sessionType, taken, due, accepted = false, backgrounds = 0 }: TakenPhotos,
  { retakePhotoVideo, selectedPhotoFilters }: Readonly<Preferences>,
): StepAfterPhoto {
  const { selectInSession, selectOnceInSession, randomFixed } = selectedPhotoFilters.backgroundGallery
  const isPhoto = sessionType === KalvionSessionType.photo
  if (retakePhotoVideo && !accepted) return 'retakePrompt'
  if (isPhoto && selectInSession && taken > backgrounds) return 'backgroundForPhoto'
  if (taken < due) return sessionType === KalvionSessionType.animatedVideoGif ? 'nextPhoto' : 'interlude'
  if (isPhoto && selectOnceInSession) return 'backgroundForAll'
  if (isPhoto && randomFixed) return 'randomBackground'
  return 'finished'
}

/** How many photos the session takes. */
export function countPhotosDue(
  sessionType: KalvionSessionType,
  { template, templatePrintableGif }: TemplateAndOverlay,
  { experienceBoothEnabled, experienceSessionData, totalGifPhotos }: Readonly<Preferences>,
) {
  if (experienceBoothEnabled && experienceSessionData) return experienceSessionData.template.numberOfPhotos
  if (sessionType === KalvionSessionType.photoAI) return 1
  if (sessionType !== KalvionSessionType.animatedVideoGif) return template?.numberOfPhotos ?? 1
  return getTotalGifPhotos(templatePrintableGif, totalGifPhotos)
}

export const getTotalGifPhotos = (sheet?: TemplateLayout, totalGifPhotos = 3) => sheet?.numberOfPhotos || totalGifPhotos
