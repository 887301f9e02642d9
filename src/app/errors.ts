// What happens after an error that nobody expected: it is noted, and the booth goes on from its first screen.
import { debugLog } from '../core/debugLog.ts'
import { readPreferences } from '../core/preferences.ts'
import { saved } from '../core/store.ts'
import { crashReports } from '../platform/crashReports.ts'
import { showBanner } from './banner.ts'
import { getRoute, reset } from './navigation.ts'

export function logError(error: unknown, place = '') {
  const text = error instanceof Error ? (error.stack ?? error.message) : String(error)
  debugLog(`Error on ${getRoute()}: ${text}${place}`)
  crashReports.report(error, { route: getRoute() })
}

/** Tells the guest, and starts again from the first screen of the event. */
export function leaveBrokenScreen() {
  showBanner('ERROR_GENERIC')
  if (readPreferences().eventID === null) reset('Landingscreen')
  else reset('Main', { hideAlerts: true })
}

/** Loads the page again once everything is on the disk. Without a host, or in a page that lost it, that never happens. */
export const reloadPage = () => saved().then(() => location.reload())
