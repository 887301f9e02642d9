import { customSessionIconMB } from '../../../booth/mirror/paths.ts'
import { customSessionIcon, isTheme } from '../../../branding/themes/paths.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { sessionTypes } from '../../../core/sessionTypes.ts'
import { languagePart } from '../../../i18n/i18n.ts'
import { exists } from '../../../platform/files.ts'
import type { SessionNavItem } from './sessions.ts'

/** The picture in place of a built-in button: the event's own, or the theme's, which may be missing. */
export function chooseSessionIcon({ key }: SessionNavItem, preferences: Readonly<Preferences>) {
  const { own, ownOnMirror } = sessionTypes[key].pictures
  const { mirrorBoothEnabled, mirrorboothAppThemesLanding, appBrandingAppThemesLanding: theme } = preferences
  if (mirrorBoothEnabled) return preferences[ownOnMirror] || customSessionIconMB(mirrorboothAppThemesLanding, key)
  return preferences[own] || (isTheme(theme) ? customSessionIcon(theme, key) : '')
}

/** The picture, or its English version; empty when there is neither, or none is wanted. */
export async function findSessionIcon(path: string, language: string) {
  if (!path) return ''
  const english = path.replace(new RegExp(`_${languagePart(language)}(?=[^/]*$)`), '_en')
  if (await exists(path)) return path
  return (await exists(english)) ? english : ''
}
