import type { KalvionSessionType } from '../../core/enums.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import { readPreferences } from '../../core/preferences.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'

const { OVERLAY_ALPHA, OVERLAY_BLACK, OVERLAY_COLOR } = VideoEffect

/** What the names of uploaded clips contain, by the effect that they are for. */
const kinds = new Map<string, string>([
  [OVERLAY_ALPHA, 'overlay_alpha'],
  [OVERLAY_BLACK, 'overlay_black'],
  [OVERLAY_COLOR, 'overlay_color'],
])

/** The clip that an effect lays over the film; undefined or empty without one. */
export function getEffectFile(effect: string, type: KalvionSessionType, isPreview = false): string | undefined {
  const preferences = readPreferences()
  const { experienceBoothEnabled, experienceSessionData: experience } = preferences
  if (experienceBoothEnabled && experience && !isPreview) {
    if (effect === OVERLAY_ALPHA && experience.animatedOverlay) return experience.animatedOverlayPath
    return effect === OVERLAY_BLACK && experience.animatedOverlay2 ? experience.animatedOverlay2Path : undefined
  }
  const { effects } = sessionTypes[type]
  const kind = kinds.get(effect)
  return kind && effects ? preferences[effects.films]?.find((path) => path.includes(kind)) : undefined
}
