// How long a film will be, as the settings say.
import { CameraType, KalvionSessionType, SlomoRates } from '../core/enums.ts'
import { VideoEffect } from '../core/media/videoEffects.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import type { VideoEffectEntry } from '../core/records.ts'
import { round2 } from '../core/values/numbers.ts'
import { getClipLength, getClipPlan } from './clipPlan.ts'

type Settings = Readonly<Preferences>

/** How many pictures a second slow motion is filmed with. */
export const getSlomoRate = ({ camera, goproSlomoRate, slomoFPSRate }: Settings) =>
  camera === CameraType.GOPRO ? goproSlomoRate : slomoFPSRate

const slowness = new Map([
  [SlomoRates._60, 2],
  [SlomoRates._120, 4],
  [SlomoRates._240, 8],
])

/** How many times slower a slow stretch plays. */
export const getSlowness = (rate: SlomoRates) => slowness.get(rate) ?? 1.5

/** What of slow motion is slow, unless the operator has chosen it. */
export const defaultTiming = { timeStart: 0.33, timeEnd: 0.66 }

/** Seconds. Of other session types there is no film. */
export function getSessionDuration(
  type: KalvionSessionType,
  effects: readonly VideoEffectEntry[],
  preferences: Settings = readPreferences(),
): number {
  return durations[type]?.(preferences, effects) ?? 0
}

type Duration = (preferences: Settings, effects: readonly VideoEffectEntry[]) => number

const durations: Partial<Record<KalvionSessionType, Duration>> = {
  [KalvionSessionType.animatedVideoGif]: ({ totalGifPhotos, gifFrameDuration }) =>
    totalGifPhotos * gifFrameDuration * 3,
  [KalvionSessionType.video]: (preferences) => {
    const clips = getClipPlan(KalvionSessionType.video, preferences)
    return clips.length ? clips.reduce((sum, clip) => sum + getClipLength(clip), 0) : preferences.videoMaximumDuration
  },
  [KalvionSessionType.boomerang]: ({ boomerangBounceDuration, boomerangSpeed, boomerangRepeats }) =>
    ((boomerangBounceDuration * 2) / (boomerangSpeed || 1)) * (boomerangRepeats || 1),
  [KalvionSessionType.slomo]: (preferences, effects) => {
    const timing = effects.findLast(({ effect }) => effect === VideoEffect.SLOMO_TIMING) ?? defaultTiming
    const slow = preferences.slomoRecordingTime * (round2(timing.timeEnd) - round2(timing.timeStart))
    const length = preferences.slomoRecordingTime - slow + slow * getSlowness(getSlomoRate(preferences))
    return effects.some(({ effect }) => effect === VideoEffect.BOOMERANG) ? length * 2 : length
  },
}
