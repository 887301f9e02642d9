import { lockOrientation, type Orientation } from '../platform/browser/orientation.ts'
import { readPreferences } from './preferences.ts'

/** Keeps the screen from being turned, until the answer is called. Mirror booths never turn. */
export function keepOrientation(orientation: Orientation) {
  lockOrientation(orientation)
  return () => {
    if (!readPreferences().mirrorBoothEnabled) lockOrientation()
  }
}
