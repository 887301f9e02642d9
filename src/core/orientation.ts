import { lockOrientation, type Orientation } from '../platform/browser/orientation.ts'
import { isBooth } from './booths.ts'
import { readPreferences } from './preferences.ts'

/** Keeps the screen from being turned, until the answer is called. */
export function keepOrientation(orientation: Orientation) {
  lockOrientation(orientation)
  return restoreOrientation
}

/**
 * Tablets of mirror and experience booths hang upside down behind the glass. Others can be turned. Where the browser can't
 * turn the screen, as on a PC, the operator does it in the system's display settings: the booth never turns its own picture.
 */
export function restoreOrientation() {
  lockOrientation(isBooth(readPreferences()) ? 'portrait-secondary' : undefined)
}
