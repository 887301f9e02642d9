import type { KalvionSessionType } from '../core/enums.ts'
import type { Preferences } from '../core/preferences.ts'
import { isPhotoType } from '../core/sessionTypes.ts'
import { hasTelevision } from '../platform/devices/television.ts'
import { readTelevision } from './modes.ts'

/**
 * Decides whether the television follows guests through their session: once for them, when they begin. Before one that
 * isn't there they would see nothing.
 */
export function beginMirroring(
  now: Readonly<Preferences>,
  exScreenSessionType: KalvionSessionType,
): Partial<Preferences> {
  const { mode } = readTelevision(now)
  const follows = now.externalScreen && (mode === 'showSession' || mode === 'showBoth') && hasTelevision()
  if (!follows) return {}
  const isPhoto = isPhotoType(exScreenSessionType)
  return { exScreenSessionType, exScreenPhotoSessionInProgress: isPhoto, exScreenVideoSessionInProgress: !isPhoto }
}
