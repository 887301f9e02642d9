import { customSessionIconMB } from '../../../booth/mirror/paths.ts'
import { customSessionIcon, isTheme, orEnglish } from '../../../branding/themes/paths.ts'
import { findFile } from '../../../core/media/ownFiles.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { sessionTypes } from '../../../core/sessionTypes.ts'
import type { SessionNavItem } from './sessions.ts'

/** The picture in place of a built-in button: the event's own, or the theme's, which may be missing. */
export function chooseSessionIcon({ key }: SessionNavItem, preferences: Readonly<Preferences>) {
  const { own, ownOnMirror } = sessionTypes[key].pictures
  const { mirrorBoothEnabled, mirrorboothAppThemesLanding, appBrandingAppThemesLanding: theme } = preferences
  if (mirrorBoothEnabled) return preferences[ownOnMirror] || customSessionIconMB(mirrorboothAppThemesLanding, key)
  return preferences[own] || (isTheme(theme) ? customSessionIcon(theme, key) : '')
}

/** The picture; empty when it is missing, or none is wanted. */
export const findSessionIcon = (path: string) => findFile(orEnglish(path))
