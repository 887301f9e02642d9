// The one alert that the watchers share. It is for operators, and they may not be there: it never lies over a session, nor
// stays for the evening. Until it is answered, it comes back with the operator's menu.
import { useSyncExternalStore } from 'react'
import { createListeners } from '../core/listeners.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import type { TextKey } from '../i18n/i18n.ts'
import { isGuestBusy, whenNoGuest } from './guests.ts'
import { isLocked } from './lockTimes.ts'
import { getEntries, onNavigation } from './navigation.ts'

export type Alert = {
  title: TextKey
  text: TextKey
  /** Confirms. */
  button: TextKey
  /** Asked again when the alert can be shown: by then the matter may be settled. */
  holds: () => boolean
}

/** The latest is the last. */
let unanswered: readonly Alert[] = []
let shown: Alert | undefined
const changes = createListeners()

export const getAlert = () => shown
export const useAlert = () => useSyncExternalStore(changes.add, getAlert)

/** Shows an alert that holds, in place of the one before. After a restart in the middle of an event it waits for the menu. */
export function raiseAlert(alert: Alert, atStart = false) {
  if (!alert.holds()) return
  unanswered = [...unanswered.filter((other) => other !== alert), alert]
  if (!atStart || !hadGuests(readPreferences())) whenNoGuest(showAlert)
}

function showAlert() {
  unanswered = unanswered.filter(({ holds }) => holds())
  if (isMenuOpen() || !isProtected(readPreferences())) show(unanswered.at(-1))
}

/** Somebody has answered. */
export function closeAlert() {
  unanswered = []
  show(undefined)
}

/** Nobody is there to answer. */
export const hideAlert = () => show(undefined)

function show(alert: Alert | undefined) {
  shown = alert
  changes.tell()
}

const hadGuests = ({ sessionID }: Readonly<Preferences>) => (sessionID ?? 1) > 1

/** An alert leads into the settings and changes some: where these need a code, only who has given it may answer. */
const isProtected = (preferences: Readonly<Preferences>) =>
  preferences.qrRequired || preferences.passwordRequired || isLocked(preferences)

const isMenuOpen = () => getEntries().some(({ name, phase }) => name === 'Menu' && phase !== 'leaving')

let menuWasOpen = false

onNavigation(() => {
  const isOpen = isMenuOpen()
  if (isOpen && !menuWasOpen) showAlert()
  menuWasOpen = isOpen
  // A session that starts by itself has passed the main screen only for a moment.
  if (!shown || !isGuestBusy()) return
  hideAlert()
  whenNoGuest(showAlert)
})
