/*
 * Checks in a real page that a changed preference reaches both the root element's `data-theme` and
 * `ThemeColors`.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { updatePreferences } from '../../core/preferences.ts'
import { ThemeColors, ThemeProvider } from './theme.ts'

test("styles and code follow the operator's theme", async () => {
  await render(<ThemeProvider>Hello</ThemeProvider>)
  expect(document.documentElement.dataset.theme).toBe('light')
  updatePreferences({ appTheme: 'dark' })
  await expect.poll(() => document.documentElement.dataset.theme).toBe('dark')
  // No poll is needed here: `applyTheme` fills this object before it sets the attribute.
  expect(ThemeColors.settings_bg).toBe('#000000')
})
