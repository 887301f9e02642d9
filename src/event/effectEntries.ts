// The entries of effect lists that come from an event's settings.
import { MONOCHROME_COLOR, VideoEffect, videoEffectsAvailable } from '../core/media/videoEffects.ts'
import type { VideoEffectEntry } from '../core/records.ts'

/** A clip, a sound, or whatever else stands for a setting of its own. */
export const createEntry = (effect: VideoEffect, key: string, uri?: string | string[]): VideoEffectEntry => ({
  id: crypto.randomUUID(),
  effect,
  key,
  timeStart: 0,
  timeEnd: 1,
  countable: false,
  uri,
})

/** Slow motion that runs back again. */
export const createSlomoBoomerang = () => createEntry(VideoEffect.BOOMERANG, 'slomo_boomerang')

/** An effect that the operator has added. The backend knows it by its key. Nothing for one that the booth doesn't know. */
export function restoreEffect(stored: VideoEffectEntry): VideoEffectEntry | undefined {
  const known = videoEffectsAvailable.find(({ key }) => key === stored.key || key === stored.effect)
  if (!known) return undefined
  const { id = crypto.randomUUID(), timeStart, timeEnd, countable, maxLength, fullLength } = stored
  return {
    id,
    effect: known.title,
    key: known.key,
    timeStart,
    timeEnd,
    countable,
    maxLength,
    fullLength: fullLength || undefined,
    ...getDetails(known.title, stored),
  }
}

/** What only some effects have: as it was stored, or as a new one begins. */
export function getDetails(effect: VideoEffect, stored: Partial<VideoEffectEntry> = {}): Partial<VideoEffectEntry> {
  const color = stored.color || MONOCHROME_COLOR
  switch (effect) {
    case VideoEffect.MONOCHROME:
      return { color }
    case VideoEffect.OVERLAY_COLOR:
      return { color, smoothing: stored.smoothing ?? 0.1, threshold: stored.threshold ?? 0.3 }
    case VideoEffect.COLLAGE_1X3:
    case VideoEffect.COLLAGE_2X2:
    case VideoEffect.COLLAGE_3X3:
    case VideoEffect.COLLAGE_5X5:
      return { fullLength: true, timeEnd: 1 }
    default:
      return {}
  }
}
