// Whether a guest is at work. What would interrupt one waits, and what belongs to one ends when the last of their screens
// has left: whatever the way out, the next guest finds nothing of it. Who takes the photos again is the same guest. A
// session that starts by itself passes the main screen first.
import { countFinishing, endGuest, onFinished } from '../core/guest.ts'
import { getEntries, onNavigation } from './navigation.ts'
import type { RouteName } from './screens.ts'

/** The guest's road from the consent to the thanks, with the screens that open on the way. */
const guestRoutes: readonly RouteName[] = [
  'PrivacyConsent',
  'Session',
  'Process',
  'EarlySharing',
  'ExternalProcess',
  'SharingPage',
  'ShareEmail',
  'SharePhone',
  'ShareQR',
  'ShareFace',
  'OverlayPrint',
  'GalleryDrovanaQR',
  'Thanks',
  'GameCenter',
  'Game',
  'ExperienceDetail',
  'ExperienceChoice',
]

export const isGuestBusy = () =>
  getEntries().some(({ name, phase }) => guestRoutes.includes(name) && phase !== 'leaving')

const waiting = new Set<() => void>()

/**
 * Acts at once, or as soon as the guest has finished, and what they have left the booth to finish. An action that waits
 * already is not added again.
 */
export function whenNoGuest(action: () => void) {
  if (isGuestBusy() || countFinishing()) waiting.add(action)
  else action()
}

let wasBusy = false

function look() {
  const isBusy = isGuestBusy()
  if (wasBusy && !isBusy) endGuest()
  wasBusy = isBusy
  if (isBusy || countFinishing()) return
  const due = [...waiting]
  waiting.clear()
  for (const action of due) action()
}

onNavigation(look)
onFinished(look)
