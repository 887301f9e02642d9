// The light and the dark look. Styles take their colours from the custom properties in ui/look/tokens.css, which follow the
// root element's `data-theme`; code that needs a colour as a text reads it from `ThemeColors`.
import { type ReactNode, useLayoutEffect } from 'react'
import type { Preferences } from '../../core/preferenceFields.ts'
import { updatePreferences, usePreference } from '../../core/preferences.ts'
import { MMKV_PREFERENCES } from '../../core/storageKeys.ts'
import { readJson } from '../../core/store.ts'
import { colorSwatches, dark_theme, fixedColors, light_theme } from '../../core/themeColors.ts'
import { readHex } from '../../core/values/colors.ts'

export { colorSwatches, dark_theme, light_theme }

const colorsOf = (theme: string) => ({ ...fixedColors, ...(theme === 'dark' ? dark_theme : light_theme) })

/** The colours of the current theme. Always the same object: read it again after a change of theme. */
export const ThemeColors = colorsOf('light')

let applied = 'light'

/** The name that was applied last. */
export const getTheme = () => applied

/** Switches all colours: "dark", or the light ones for any other name. */
export function applyTheme(name: string) {
  applied = name
  Object.assign(ThemeColors, colorsOf(name))
  if (typeof document !== 'undefined') document.documentElement.dataset.theme = name === 'dark' ? 'dark' : 'light'
}

/** Keeps the colours in step with the operator's choice. */
export function ThemeProvider({ children }: { children?: ReactNode }) {
  const theme = usePreference('appTheme') === 'dark' ? 'dark' : 'light'
  useLayoutEffect(() => applyTheme(theme), [theme])
  return children
}

/** The branding colours that belong to a theme as long as the operator hasn't chosen others. */
const themedFields = {
  appBrandingThemeColorTopBackground: 'main_header_nav_bg',
  appBrandingThemeColorButtonBackground: 'bottom_menu_bg',
  appBrandingButtonColorButton: 'ui_icons_phone_footer_bg',
  appBrandingButtonColorText: 'bottom_menu_icon',
} as const

/**
 * What a theme makes of the branding colours that are a theme's own. The operator's other colours stay, and so do those of
 * the `chosen` fields.
 */
function getBranding(now: Readonly<Preferences>, name: string, chosen: readonly string[] = []) {
  const next = name === 'dark' ? dark_theme : light_theme
  const change: Partial<Preferences> = {}
  for (const [field, key] of Object.entries(themedFields) as [keyof typeof themedFields, keyof typeof next][]) {
    const isThemes = now[field] === light_theme[key] || now[field] === dark_theme[key]
    if (isThemes && !chosen.includes(field)) change[field] = next[key]
  }
  return change
}

/** Carries the untouched branding colours over to a theme. */
export function changeTheme(name: string) {
  if (readJson(MMKV_PREFERENCES)) updatePreferences((now) => getBranding(now, name))
}

/** Those of an event that is opened. Where its owner hasn't chosen any, they came as the light theme's. */
export function withThemeColors(preferences: Preferences, chosen: readonly string[]): Preferences {
  const colors = getBranding(preferences, preferences.appTheme, chosen)
  const { appBrandingButtonColorButton: button, appBrandingButtonColorText: letters } = { ...preferences, ...colors }
  // Those that nobody could tell apart were chosen for the other theme.
  return { ...preferences, ...(button === letters ? getBranding(preferences, preferences.appTheme) : colors) }
}

/** Whether an icon on this colour must be white. Mostly transparent colours count as light. */
export function isDarkColor(color: string) {
  const [red = Number.NaN, green = Number.NaN, blue = Number.NaN, alpha = 1] = color.includes('#')
    ? ((readHex(color) ?? color).slice(1).match(/../g) ?? []).map(
        (pair, index) => Number.parseInt(pair, 16) / (index === 3 ? 255 : 1),
      )
    : (color.match(/[\d.]+/g) ?? []).slice(0, 3).map(Number)
  return alpha >= 0.5 && !(0.2126 * red + 0.7152 * green + 0.0722 * blue > 200)
}
