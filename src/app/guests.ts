// Whether a guest is at work. What would interrupt one waits.
import { getRoute, onNavigation } from './navigation.ts'
import type { RouteName } from './screens.ts'

/** The guest's road from the consent to the thanks, with the screens that open on the way. */
const guestRoutes: readonly RouteName[] = [
  'PrivacyConsent',
  'Session',
  'Process',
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

export const isGuestBusy = () => guestRoutes.includes(getRoute())

const waiting = new Set<() => void>()

/** Acts at once, or as soon as the guest has finished. An action that waits already is not added again. */
export function whenNoGuest(action: () => void) {
  if (isGuestBusy()) waiting.add(action)
  else action()
}

onNavigation(() => {
  if (isGuestBusy()) return
  const due = [...waiting]
  waiting.clear()
  for (const action of due) action()
})
