/*
 * Checks the colour tables, the switching of themes and the branding that follows them, without a
 * page. The stylesheet is read as text and compared with the tables in code. The theme and the
 * preferences are state of their modules that outlives a test, so the order of the tests matters:
 * the one that expects "light" at its start must run before any other applies a theme.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { fixedColors } from '../../core/themeColors.ts'
import {
  applyTheme,
  changeTheme,
  dark_theme,
  getTheme,
  isDarkColor,
  light_theme,
  ThemeColors,
  withThemeColors,
} from './theme.ts'

const tokens = readFileSync(new URL('./tokens.css', import.meta.url), 'utf8')

test.each([
  ['light', light_theme],
  ['dark', dark_theme],
])('styles and code have the same colours: %s', (theme, table) => {
  // Later blocks win, as in the page.
  const properties = new Map<string, string>()
  for (const [, selector = '', block = ''] of tokens.matchAll(/([^{}]+)\{([^{}]*)\}/g)) {
    // `:root` blocks count for both themes, the others only for the theme they name.
    if (!selector.includes(':root') && !selector.includes(`[data-theme="${theme}"]`)) continue
    for (const [, name = '', value = ''] of block.matchAll(/--([\w-]+):\s*([^;]+);/g)) properties.set(name, value)
  }
  // Makes spellings comparable: "rgba(255, 255, 255, .87)" becomes "rgba(255,255,255,0.87)".
  const normal = (color = '') => color.toLowerCase().replace(/\s/g, '').replace(/,0?\./g, ',0.')
  // `settings_bg` is looked up as `--settings-bg`. A property that only the stylesheet has goes
  // unnoticed.
  for (const [key, color] of Object.entries({ ...fixedColors, ...table }))
    expect(normal(properties.get(key.replaceAll('_', '-'))), key).toBe(normal(color))
})

test('the colours change in place', () => {
  const colors = ThemeColors
  expect([getTheme(), colors.settings_bg]).toEqual(['light', '#F6F7F9'])
  applyTheme('dark')
  expect([getTheme(), colors.settings_bg, colors.jukebox_title]).toEqual(['dark', '#000000', '#B1B6C8'])
  // An unknown name is kept as it is but gets the light colours.
  applyTheme('sepia')
  expect([getTheme(), colors.settings_bg]).toEqual(['sepia', '#F6F7F9'])
})

test("branding follows the theme, except for the operator's own colours", () => {
  setPreferences({ ...defaultPreferences, appBrandingThemeColorTopBackground: '#FF0000' })
  // Does nothing unless preferences are stored, hence the call before it.
  changeTheme('dark')
  expect(readPreferences()).toMatchObject({
    appBrandingThemeColorTopBackground: '#FF0000',
    appBrandingButtonColorButton: '#3A3D52',
    appBrandingButtonColorText: '#FFFFFF',
  })
})

test.each([
  ['#3A3D52', 'dark'],
  ['#FFFFFF', 'light'],
])('letters that were chosen as %s can still be read on the buttons of the %s theme', (letters, appTheme) => {
  // On the dark theme the button becomes #3A3D52 too, so the choice of letters is dropped and they
  // turn white.
  const event = { ...defaultPreferences, appTheme, appBrandingButtonColorText: letters }
  const opened = withThemeColors(event, ['appBrandingButtonColorText'])
  expect(opened.appBrandingButtonColorText).not.toBe(opened.appBrandingButtonColorButton)
})

// The limit is a brightness of 200: #B1B6C8 has about 182, #D8D4FF about 216. An alpha of 40 is a
// quarter, so that black counts as light. "red" holds no digits, and its NaN ends up as dark.
test.each([
  ['#591FE2', true],
  ['#B1B6C8', true],
  ['#D8D4FF', false],
  ['#FFFFFF', false],
  ['#fff', false],
  ['#00F', true],
  ['#00000040', false],
  ['#000000FF', true],
  ['rgba(255,255,255,.87)', false],
  ['rgb(89, 31, 226)', true],
  ['red', true],
])('%s is dark: %s', (color, dark) => {
  expect(isDarkColor(color)).toBe(dark)
})
