// What happens after an error that nobody expected: it is noted, and the booth goes on from its first screen.
import { debugLog } from '../core/log/debugLog.ts'
import { describeError } from '../core/log/describeError.ts'
import { createTally } from '../core/log/tally.ts'
import { readPreferences } from '../core/preferences.ts'
import { saved } from '../core/store.ts'
import { crashReports } from '../platform/internet/crashReports.ts'
import { showBanner } from './banner.ts'
import { getRoute, onNavigation, reset } from './navigation.ts'
import type { RouteName } from './screens.ts'

/** The last screens, this one at the end. Only their names: parameters may tell of a guest. */
let trail: readonly RouteName[] = [getRoute()]

onNavigation(() => {
  if (getRoute() !== trail.at(-1)) trail = [...trail.slice(-10), getRoute()]
})

const count = createTally()

/** What Chromium says when something changes its size while it is being measured. It draws it a moment later. */
const isHarmless = (error: unknown) => typeof error === 'string' && error.startsWith('ResizeObserver loop')

/** What comes with each frame would fill the disk, so the log tells ever more rarely of the same error. */
export function logError(error: unknown, place = '') {
  if (isHarmless(error)) return
  const route = getRoute()
  crashReports.report(error, { route, before: trail.slice(0, -1).join(', ') })
  const description = describeError(error)
  const times = count(JSON.stringify(description))
  if (!times) return
  const text =
    error instanceof Error ? (error.stack ?? error.message) : typeof error === 'string' ? error : description.message
  debugLog(`Error on ${route}${times > 1 ? `, ${times} times` : ''}: ${text}${place}`)
}

/** Tells the guest, and starts again from the first screen of the event. */
export function leaveBrokenScreen() {
  showBanner('ERROR_GENERIC')
  if (readPreferences().eventID === null) reset('Landingscreen')
  else reset('Main', { hideAlerts: true })
}

/** Loads the page again once everything is on the disk. Without a host, or in a page that lost it, that never happens. */
export const reloadPage = () => saved().then(() => location.reload())
