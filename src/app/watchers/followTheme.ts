import { after } from '../../core/clock.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { whenNoGuest } from '../../shell/guests.ts'
import { getRoute, rebuild } from '../../shell/navigation.ts'
import type { RouteName } from '../../shell/screens.ts'
import { changeTheme } from '../../ui/look/theme.ts'

/** These draw themselves again, or would lose what somebody has just begun. */
const keptRoutes: readonly RouteName[] = ['Main', 'Onboarding', 'ScanQREvent', 'Landingscreen']

/**
 * Carries the event's colours over to another theme, and builds the screens anew that took theirs while being opened. Without
 * such a change they stay: white letters on a coloured button are an operator's choice, and the dark theme's default. So do
 * those of an event that is opened, which has them for its own theme.
 */
export function followTheme() {
  let last: Pick<Preferences, 'eventID' | 'appTheme'> | undefined
  return watchPreferences(['eventID', 'appTheme'], () => {
    const { eventID, appTheme } = readPreferences()
    if (!appTheme) return
    const before = last
    last = { eventID, appTheme }
    if (!before || before.appTheme === appTheme) return
    if (before.eventID === eventID) changeTheme(appTheme)
    after(100, () => whenNoGuest(rebuildScreens))
  })
}

function rebuildScreens() {
  if (readPreferences().eventID !== null && !keptRoutes.includes(getRoute())) rebuild()
}
