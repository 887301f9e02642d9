import type { Preferences } from '../../core/preferences.ts'

/** The lists that lead to what operators do. */
export type GallerySheet = 'manageOptions' | 'pendingOverview'

/** What only operators may open or do. `uploads` are the messages, too, with everybody's address. */
export type GalleryAccessTarget = GallerySheet | 'remove' | 'sync' | 'uploads'

/**
 * What the event asks of whoever manages its gallery. For the lists alone, and for the list of a station, it does so only when
 * its operator wants it.
 */
export function getAccessCheck(now: Readonly<Preferences>, target: GalleryAccessTarget) {
  const isOpen =
    target === 'manageOptions' || target === 'pendingOverview' || (target === 'sync' && now.drovanaStationMode)
  if (isOpen && !now.restrictManageGallery) return 'nothing'
  if (now.passwordRequired && now.passcode !== null) return 'passcode'
  return now.qrRequired ? 'eventCode' : 'nothing'
}
