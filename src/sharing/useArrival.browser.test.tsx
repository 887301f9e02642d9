/*
 * Mounts useArrival in a component that draws nothing and counts the calls to deleteLastMedia,
 * with a result and preferences that differ from case to case.
 */
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { defaultPreferences, type Preferences, setPreferences } from '../core/preferences.ts'
import { deleteLastMedia } from '../devices/gopro/shots.ts'
import type { SharingPageParams } from './sharedResult.ts'
import { useArrival } from './useArrival.ts'

// With spy the module keeps its real functions and only records their calls; Vitest hoists this
// above the imports.
vi.mock('../devices/gopro/shots.ts', { spy: true })

function Arrival(result: SharingPageParams) {
  useArrival(result)
  return null
}

test.each<[boolean, SharingPageParams, Partial<Preferences>?]>([
  [true, {}],
  [true, { previewEffect: true, recordFromSettings: true }],
  [false, { previewEffect: true }],
  [false, { fromProcessPage: false }],
  [false, {}, { goProDeleteLastMedia: false }],
  [false, {}, { camera: 'front' }],
])('the GoPro is freed of its newest file: %s for %j with %j', async (isFreed, result, settings) => {
  // The spy is shared by all cases, so its calls are cleared before each. The resolved value
  // replaces the real function.
  vi.mocked(deleteLastMedia).mockClear().mockResolvedValue()
  setPreferences({ ...defaultPreferences, eventID: 7, camera: 'gopro', ...settings })
  // The result is spread last, so that a case can turn fromProcessPage off.
  await render(<Arrival fromProcessPage {...result} />)
  expect(vi.mocked(deleteLastMedia).mock.calls).toHaveLength(isFreed ? 1 : 0)
})
