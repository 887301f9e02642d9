import { after } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import { MMKV_REVIEW } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import { reviews } from '../../platform/internet/reviews.ts'
import { getRoute } from '../../shell/navigation.ts'

/** Has the store ask for a review, at each coming to the main screen until it has taken the request. */
export function askForReview() {
  const { isDemoEvent, isTestingEvent } = readPreferences()
  if (readJson(MMKV_REVIEW) === true || isDemoEvent || isTestingEvent || !reviews.isAvailable()) return
  after(3000, async () => {
    // Guests who have begun meanwhile aren't disturbed.
    if (getRoute() !== 'Main') return
    const taken = await reviews.request().catch(() => false)
    if (taken) writeJson(MMKV_REVIEW, true)
  })
}
