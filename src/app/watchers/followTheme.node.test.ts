/*
 * Checks that the button colours an operator uploads stay as they are when the same event is
 * loaded again, when the theme watcher starts afresh, and when the event is loaded over default
 * preferences. Each row sends the theme first and the colours after it, then reads both colours
 * back after each of these three steps.
 */
import { expect, test } from 'vitest'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { followTheme } from './followTheme.ts'

const event = { env: 'prod', eventID: 300101, accessKey: 'a1b2c3d4-0101-4000-8000-000000300101' }

const readColors = () => {
  const { appBrandingButtonColorButton, appBrandingButtonColorText } = readPreferences()
  return [appBrandingButtonColorButton, appBrandingButtonColorText]
}

test.each([
  ['white letters in the light theme', 'light', ['#BA311B', '#FFFFFF']],
  ['white buttons in the dark theme', 'dark', ['#FFFFFF', '#000000']],
])("an operator's %s outlive a refresh, a restart and a new booth", async (_, theme, colors) => {
  await loadEventFromJSON(event)
  const [button = '', text = ''] = colors
  await dataUploader([{ key: 'app_theme', val: theme }])
  await dataUploader([
    { key: 'app_branding_button_color_button', val: button },
    { key: 'app_branding_button_color_text', val: text },
  ])
  await loadEventFromJSON({ ...event, current: readPreferences() })
  expect(readColors()).toEqual(colors)
  // The first call starts the watcher, the second stops it at once. A watcher that has just
  // started knows no earlier theme to compare with, so it must leave the colours alone.
  followTheme()()
  expect(readColors()).toEqual(colors)

  setPreferences(defaultPreferences)
  // This time the watcher already runs when the event arrives. It calls changeTheme only if the
  // event ID is the same before and after a change of theme, so an event that is being opened
  // keeps its colours.
  const stop = followTheme()
  await loadEventFromJSON(event)
  expect(readColors()).toEqual(colors)
  stop()
})
