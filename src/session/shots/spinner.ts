import { readPreferences } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { getTurn, startSpinner, turnsForPhotos } from '../../devices/bluetooth/spinner.ts'
import type { SessionRun } from '../SessionRun.ts'

/** Around the guests while they are filmed, or until their photo is taken, where the operator wants that. */
export function turnSpinner({ sessionType }: SessionRun) {
  const preferences = readPreferences()
  if (isPhotoType(sessionType) && !turnsForPhotos(preferences)) return () => {}
  return startSpinner(getTurn(preferences))
}
