import { customSessionIcon, isTheme } from '../../../branding/themes/paths.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { exists } from '../../../platform/files.ts'
import type { SessionNavItem } from './sessions.ts'

type Settings = Pick<Preferences, 'appBrandingAppThemesLanding' | SessionNavItem['design']>

/** The picture in place of a built-in button: the event's own, or the theme's, which may be missing. */
export function chooseSessionIcon({ key, design }: SessionNavItem, settings: Settings) {
  const { appBrandingAppThemesLanding: theme } = settings
  return settings[design] || (isTheme(theme) ? customSessionIcon(theme, key) : '')
}

/** The picture, or its English version; empty when there is neither. */
export async function findSessionIcon(path: string, language: string) {
  const english = path.replace(new RegExp(`_${language.split('-', 1)[0]}(?=[^/]*$)`), '_en')
  if (await exists(path)) return path
  return (await exists(english)) ? english : ''
}
