// What the page of the video effects shows of an event's settings.
import { KalvionSessionType } from '../../../core/enums.ts'
import { isSound, VideoEffect } from '../../../core/media/videoEffects.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { VideoEffectEntry } from '../../../core/records.ts'
import { sessionTypes } from '../../../core/sessionTypes.ts'
import { getSessionDuration } from '../../duration.ts'
import { isEffect } from '../lists.ts'

/** The session types whose films have effects, in the order of their tabs, with the setting that notes which one is open. */
export const tabs = [
  { type: KalvionSessionType.slomo, key: 'vf_slomo', name: 'MENU_OPTION_SLOMO' },
  { type: KalvionSessionType.animatedVideoGif, key: 'vf_gif_animated', name: 'MENU_OPTION_BURST' },
  { type: KalvionSessionType.video, key: 'vf_video', name: 'MENU_OPTION_VIDEO' },
  { type: KalvionSessionType.boomerang, key: 'vf_boomerang', name: 'MENU_OPTION_BOOMERANG' },
] as const

export type FilmType = (typeof tabs)[number]['type']

export type Filters = {
  /** What stands on the timeline, in its order. */
  currentEffects: readonly VideoEffectEntry[]
  /** The entries that stand for what is heard: one at most, but for old events. */
  musicFilters: readonly VideoEffectEntry[]
  /** Paths of the clips before and after the film; empty without one. */
  preRollUrl: string
  postRollUrl: string
  /** Slow motion runs back again. */
  slomoBoomerang: boolean
  /** The operator has chosen what of it is slow. */
  customSlomoTiming: boolean
  /** Seconds of the finished film, without the clips around it. */
  videoMaximumDuration: number
}

export function readFilters(type: FilmType, preferences: Readonly<Preferences>): Filters {
  const list: readonly VideoEffectEntry[] = preferences[sessionTypes[type].effects.list]
  const has = (wanted: VideoEffect) => list.some(({ effect }) => effect === wanted)
  return {
    currentEffects: list.filter(isEffect),
    musicFilters: list.filter(({ effect }) => isSound(effect)),
    preRollUrl: findClip(list, VideoEffect.PREROLL),
    postRollUrl: findClip(list, VideoEffect.POSTROLL),
    slomoBoomerang: type === KalvionSessionType.slomo && has(VideoEffect.BOOMERANG),
    customSlomoTiming: has(VideoEffect.SLOMO_TIMING),
    videoMaximumDuration: getSessionDuration(type, list, preferences),
  }
}

/** Of several the last one counts. */
function findClip(list: readonly VideoEffectEntry[], wanted: VideoEffect) {
  const paths = list.filter(({ effect }) => effect === wanted).map(({ uri }) => [uri].flat()[0] ?? '')
  return paths.findLast(Boolean) ?? ''
}
