/*
 * Checks that loadMask loads the person mask once when an event that needs it opens, and releases
 * it when that event closes. The worker's module is mocked as a whole, so only calls are counted.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../../../core/preferences.ts'
import { loadPersonMask, releasePersonMask } from '../../../platform/workers/personMask.ts'
import { loadMask } from './loadMask.ts'

vi.mock('../../../platform/workers/personMask.ts')
afterEach(() => vi.clearAllMocks())

const { selectedPhotoFilters: filters } = defaultPreferences
const gallery = (settings: object) => ({
  selectedPhotoFilters: { ...filters, backgroundGallery: { ...filters.backgroundGallery, ...settings } },
})

test.each<[number, Partial<Preferences>]>([
  [0, {}],
  [1, gallery({ selectedPath: 'beach.png' })],
  [1, gallery({ selectInSession: true })],
  [1, { selectedPhotoFilters: { ...filters, glam: true } }],
  [1, { mosaicLayoutEnablePhoto: true }],
  [0, { mosaicLayoutEnablePhoto: true, mosaicLayoutBgRemoval: false }],
])('guests are told from their background %i times in an event with %o', (times, settings) => {
  // The row's settings are in place while no event is open, which shows that they load nothing by
  // themselves.
  setPreferences({ ...defaultPreferences, ...settings, eventID: null })
  const stop = loadMask()
  expect(loadPersonMask).not.toHaveBeenCalled()
  updatePreferences({ eventID: 7 })
  // The watcher doesn't listen to this preference, so it must not bring a second load.
  updatePreferences({ mosaicLayoutColumns: 30 })
  expect(loadPersonMask).toHaveBeenCalledTimes(times)
  updatePreferences({ eventID: null })
  // A row that has loaded nothing must release nothing either.
  expect(releasePersonMask).toHaveBeenCalledTimes(times)
  stop()
})
