// How a clip is recorded: how long, and with what sound.
import { getExperience } from '../../../core/booths.ts'
import { KalvionSessionType } from '../../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import { twoDigits } from '../../../core/values/numbers.ts'
import type { Sound } from '../../../platform/devices/camera.ts'
import { getClipPlan } from '../../../video/clipPlan.ts'

/** A full turn takes no longer: by then the platform stands still. */
const LONGEST_TURN = 60

/** Whether the clip ends when the booth has turned once around itself. */
export const endsWithTurn = ({ motionTrigger, motionTriggerAutostop }: Readonly<Preferences>) =>
  motionTrigger && motionTriggerAutostop

/** Seconds after which a clip ends by itself. `taken` are the clips of the session so far. */
export function getLongestClip(type: KalvionSessionType, taken: number, preferences: Readonly<Preferences>) {
  const ofExperience = Number(getExperience(preferences)?.maxRecordingTime)
  if (ofExperience) return ofExperience
  if (endsWithTurn(preferences)) return LONGEST_TURN
  const clip = getClipPlan(type, preferences)[taken]
  return (clip && readSeconds(clip.recordTime)) || getOwnLength(type, preferences)
}

const lengths = {
  [KalvionSessionType.boomerang]: 'boomerangBounceDuration',
  [KalvionSessionType.slomo]: 'slomoRecordingTime',
} as const

/** A length that is no time would film for ever. */
function getOwnLength(type: KalvionSessionType, preferences: Readonly<Preferences>) {
  const field = type in lengths ? lengths[type as keyof typeof lengths] : 'videoMaximumDuration'
  return readSeconds(preferences[field]) || Number(defaultPreferences[field])
}

/** Whole seconds of a text, as the settings write them, unless it means less than one. */
const readSeconds = (value: unknown) =>
  typeof value === 'string' ? Number.parseInt(value, 10) || Number.parseFloat(value) : Number(value)

/** Guests who sing want the music in their clip. */
export const getSound = (preferences: Readonly<Preferences>): Sound =>
  getExperience(preferences)?.karaoke?.lyrics ? 'music' : 'voices'

/** Minutes and whole seconds. */
export function displayTimeformat(seconds: number) {
  const whole = Math.round(seconds)
  return `${Math.floor(whole / 60)}:${twoDigits(whole % 60)}`
}
