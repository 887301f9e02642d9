/*
 * Renders the app branding page with an event but no settings tree, and counts the headings and
 * bold labels that the page's built-in row list yields inside its sections.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { defaultPreferences, setPreferences } from '../core/preferences.ts'
import '../ui/base.css'
import { AppBranding } from './AppBranding.tsx'

test('an event without a settings tree has twelve rows in four sections', async () => {
  setPreferences({ ...defaultPreferences, eventID: 1, eventData: null })
  const { container } = await render(<AppBranding pageKey="menu_app_branding" />)
  const count = (selector: string) => container.querySelectorAll(`main section ${selector}`).length
  expect([count('h2'), count('b')]).toEqual([4, 12])
})
