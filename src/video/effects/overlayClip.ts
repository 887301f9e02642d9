// The films that effects lay over a guest's film.
import { getExperience } from '../../core/booths.ts'
import type { KalvionSessionType } from '../../core/enums.ts'
import { getKeyFromEffectName, isOverlay, VideoEffect } from '../../core/media/videoEffects.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { ExperienceSessionData } from '../../core/records.ts'
import { sessionTypes } from '../../core/sessionTypes.ts'

/** The path of an effect's film; empty without one. An experience brings its own, which no preview shows. */
export function getEffectFile(
  effect: string,
  type: KalvionSessionType,
  previewEffect = false,
  preferences = readPreferences(),
) {
  const experience = getExperience(preferences)
  if (experience && !previewEffect) return ofExperience(effect, experience)
  const films = sessionTypes[type].effects?.films
  if (!films || !isOverlay(effect)) return ''
  return preferences[films]?.find((path) => path.includes(getKeyFromEffectName(effect))) ?? ''
}

function ofExperience(effect: string, experience: ExperienceSessionData) {
  const { animatedOverlay, animatedOverlayPath, animatedOverlay2, animatedOverlay2Path } = experience
  if (effect === VideoEffect.OVERLAY_ALPHA && animatedOverlay) return animatedOverlayPath ?? ''
  return (effect === VideoEffect.OVERLAY_BLACK && animatedOverlay2 && animatedOverlay2Path) || ''
}
