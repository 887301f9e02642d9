// The sessions that guests can start, and what may keep one from starting.
import { CameraType, KalvionSessionType } from '../../../core/enums.ts'
import { getDesign } from '../../../core/media/templates.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { TemplateDesign } from '../../../core/records.ts'
import { sessionTypes } from '../../../core/sessionTypes.ts'
import { type GoPro, takesPhotos } from '../../../devices/gopro/goPro.ts'
import { namesDefaultScenes } from '../../../event/aiScenes.ts'
import type { AlertName } from '../alerts/alerts.ts'

const { photoAI, photo, slomo, animatedVideoGif, video, boomerang } = KalvionSessionType

/** The buttons in their order. */
export const navArray = ([photoAI, photo, slomo, animatedVideoGif, video, boomerang] as const).map((key) => ({
  key,
  ...sessionTypes[key].button,
}))

export type SessionNavItem = (typeof navArray)[number]

/** The sessions that the event offers. */
export const offeredSessions = (preferences: Readonly<Preferences>) =>
  navArray.filter(({ offered }) => preferences[offered])

type CameraSettings = Pick<Preferences, 'camera' | 'dslrUseDeviceFrontCamera'>

/** The sessions that the chosen camera can't do. Their buttons are pale. */
export function unavailableSessions(
  { camera, dslrUseDeviceFrontCamera }: CameraSettings,
  goPro: GoPro,
): KalvionSessionType[] {
  if (camera === CameraType.DSLR) return dslrUseDeviceFrontCamera ? [] : [slomo, video, boomerang]
  if (camera !== CameraType.GOPRO) return []
  return [
    // The booth is in the camera's own network then, which has no internet.
    ...(goPro.connectionMethod === 'wireless' ? [photoAI] : []),
    ...(takesPhotos(goPro) ? [] : [photo, animatedVideoGif]),
  ]
}

/** Why the camera can't do a session. */
export function cameraRefusal(key: KalvionSessionType, settings: CameraSettings, goPro: GoPro): AlertName | undefined {
  const unavailable = unavailableSessions(settings, goPro)
  // An AI picture begins with a photo.
  const cause = key === photoAI && unavailable.includes(photo) ? photo : key
  if (!unavailable.includes(cause)) return undefined
  if (settings.camera === CameraType.DSLR) return 'notWithDSLR'
  return cause === photoAI ? 'aiNeedsInternet' : 'goProWithoutPhotos'
}

/** Why a session can't start with the event's settings as they are. */
export function startRefusal(
  key: KalvionSessionType,
  preferences: Readonly<Preferences>,
  { connectionMethod }: GoPro,
  online: boolean,
): AlertName | undefined {
  if (key === photoAI) return online ? aiRefusal(preferences) : 'noInternet'
  const fits = key === photo || connectionMethod === 'wired' || !isOnly4K(getDesign(preferences, key))
  return fits ? undefined : 'template4K'
}

/** With several templates guests can pick one that fits. */
const isOnly4K = (design?: TemplateDesign) => design?.is4k?.length === 1 && design.is4k[0] === true

function aiRefusal(preferences: Readonly<Preferences>): AlertName | undefined {
  const { peAiBasicEnabled, photoAISelectedScenes, photoAICustomScenes } = preferences
  if (peAiBasicEnabled) {
    const isKnown = photoAISelectedScenes?.length || photoAICustomScenes?.length
    // Where the event was loaded without the AI service, its guests ask again.
    return isKnown || namesDefaultScenes(preferences) ? undefined : 'noAIScene'
  }
  const filters = [
    preferences.customizeFiltersBuiltInSelected,
    preferences.customizeFiltersClothes,
    preferences.customizeFiltersBackgroundRelation,
    // One that the AI has made has no mask, and so no relation.
    preferences.customizeFiltersBackground,
    preferences.photoAICustomFilters,
  ]
  return filters.some(isChosen) ? undefined : 'noAIFilter'
}

/** Older events have the text "null" where nothing was chosen. */
const isChosen = (value: unknown) => value != null && value !== 'null' && !(Array.isArray(value) && !value.length)
