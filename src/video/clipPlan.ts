// A video may consist of several clips, each as long, as fast and in the direction that the operator has planned.
import { getExperience } from '../core/booths.ts'
import { KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import { parseList } from '../core/values/json.ts'
import type { SettingChange } from '../event/sync/applyChanges.ts'

export type PlannedClip = {
  /** Seconds. */
  recordTime?: number | string
  /** How many times slower it plays. */
  speed?: number | string
  reverse?: boolean
}

/** What is done to a recorded clip before it is joined to the others, in this order. A speed of 2 is twice as fast. */
export type Adjustment = { type: 'reverse' } | { type: 'speed'; value: number }

/** What the operator has planned. None when it can't be read. */
export const readClips = <Clip extends PlannedClip>(plan: string) =>
  parseList<Clip>(plan).filter((clip) => typeof clip === 'object')

export const planClips = (clips: readonly PlannedClip[]): SettingChange => ({
  key: 'video_extra_clips',
  val: JSON.stringify(clips),
})

/** None when the session takes a single clip, as each experience does. */
export function getClipPlan(type: KalvionSessionType, preferences: Readonly<Preferences>): readonly PlannedClip[] {
  const { multiVideo, videoExtraClips } = preferences
  if (type !== KalvionSessionType.video || !multiVideo || getExperience(preferences)) return []
  return readClips(videoExtraClips)
}

export function getAdjustments({ reverse, speed = 1 }: PlannedClip): Adjustment[] {
  return [
    ...(reverse ? [{ type: 'reverse' } as const] : []),
    ...(speed === 1 ? [] : [{ type: 'speed', value: 1 / getSlowness({ speed }) } as const]),
  ]
}

/** What is no speed leaves the clip as it is. */
const getSlowness = ({ speed }: PlannedClip) => (Number(speed) > 0 ? Number(speed) : 1)

/** How many seconds it takes in the film. */
export const getClipLength = (clip: PlannedClip) => Math.trunc(Number(clip.recordTime) || 0) * getSlowness(clip)
