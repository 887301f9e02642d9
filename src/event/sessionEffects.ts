import type { KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import type { VideoEffectEntry } from '../core/records.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import type { SettingChange } from './sync/dataUploader.ts'

/** The effects, clips and sounds of a session type's videos, as the event's settings or a change to them say. */
export function getSessionEffects(
  _preferences: Readonly<Preferences>,
  _type: KalvionSessionType,
  _changes?: readonly SettingChange[],
): VideoEffectEntry[] {
  notBuilt('getSessionEffects')
  return []
}
