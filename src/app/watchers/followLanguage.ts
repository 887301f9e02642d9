import { endOfLoading } from '../../activation/loadEvent.ts'
import { loadTexts } from '../../activation/loadTexts.ts'
import { loadEventAgain } from '../../activation/refreshEvent.ts'
import { joinable } from '../../core/joinable.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { MMKV_PREF_LANGUAGE, TEXTS_BEHIND } from '../../core/storageKeys.ts'
import { storageGet } from '../../core/store.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { noteBehind } from '../../event/sync/behind.ts'
import { changeLanguage, i18nInstance } from '../../i18n/i18n.ts'
import { showBanner } from '../../shell/banner.ts'
import { isGuestBusy, whenNoGuest } from '../../shell/guests.ts'
import { keepTrying } from '../../shell/keepTrying.ts'
import { reset } from '../../shell/navigation.ts'
import { showProgress } from '../../shell/progress.ts'

/**
 * The booth speaks the language of its event. Where somebody has chosen another one, the event's own texts come with it: the
 * event is loaded again. Texts that its backend can't give then follow as soon as it can.
 */
export function followLanguage() {
  const stops = [
    watchPreferences(['language', 'languageUpdateNeeded', 'eventID', 'drovanaStationMode'], follow),
    keepTrying({ act: loadTexts, news: 'backendConnected', disturbs: true }),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function follow() {
  const { language, languageUpdateNeeded, eventID, eventToken, drovanaStationMode } = readPreferences()
  if (!language) changeLanguage(storageGet(MMKV_PREF_LANGUAGE))
  else if (!languageUpdateNeeded) {
    if (eventID && !language.includes(i18nInstance.language)) changeLanguage(language)
  } else if (drovanaStationMode) {
    changeLanguage(language)
    updatePreferences({ languageUpdateNeeded: false })
  } else if (eventToken) whenNoGuest(loadInLanguage)
  // An event from an archive has nothing to load. That somebody has chosen its language still counts after a restart.
  else changeLanguage(language)
}

const loadInLanguage = joinable(async () => {
  // An event that is just being loaded may be another one, or brings the new language along.
  await endOfLoading()
  if (!readPreferences().languageUpdateNeeded) return
  const endProgress = showProgress('SETTINGS_CHANGING_LANGUAGE')
  const loaded = await loadLatest().finally(endProgress)
  // A load that brings the texts ends this.
  const event = readPreferences()
  const areLeft = loaded !== undefined && event.languageUpdateNeeded
  if (areLeft) noteBehind(TEXTS_BEHIND, event, true)
  // Otherwise every later change would load the event once more.
  updatePreferences({ languageUpdateNeeded: false })
  // A backend that refuses has its reasons: the main screen looks into them.
  // A booth that is turned waits for its next guests already.
  if (loaded && !isGuestBusy()) reset('Main', { hideAlerts: true })
  if (areLeft) showBanner('SETTINGS_CHANGING_LANGUAGE_LATER', 'error', 5000)
})

/** Somebody may choose yet another language meanwhile. */
async function loadLatest(): ReturnType<typeof loadEventAgain> {
  const { language } = readPreferences()
  const loaded = await loadEventAgain()
  const now = readPreferences()
  return now.languageUpdateNeeded && now.language !== language ? loadLatest() : loaded
}
