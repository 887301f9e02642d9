import { lockOrientation, type Orientation } from '../platform/browser/orientation.ts'
import { isBooth } from './booths.ts'
import { readPreferences } from './preferences.ts'

/** Keeps the screen from being turned, until the answer is called. */
export function keepOrientation(orientation: Orientation) {
  lockOrientation(orientation)
  return restoreOrientation
}

/** Mirror and experience booths stand upside down behind their glass. Others can be turned. */
export function restoreOrientation() {
  lockOrientation(isBooth(readPreferences()) ? 'portrait-secondary' : undefined)
}
