import { expect, test } from 'vitest'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { readPreferences } from '../../core/preferences.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { followTheme } from './followTheme.ts'

test("an operator's white letters outlive a refresh and a restart", async () => {
  const event = { env: 'prod', eventID: 300101, accessKey: 'a1b2c3d4-0101-4000-8000-000000300101' }
  await loadEventFromJSON(event)
  await dataUploader([{ key: 'app_branding_button_color_text', val: '#FFFFFF' }])
  await loadEventFromJSON({ ...event, current: readPreferences() })
  expect(readPreferences().appBrandingButtonColorText).toBe('#FFFFFF')
  followTheme()()
  expect(readPreferences().appBrandingButtonColorText).toBe('#FFFFFF')
})
