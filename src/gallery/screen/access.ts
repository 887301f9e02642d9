import type { Preferences } from '../../core/preferences.ts'

/** What only operators may open. */
export type GalleryAccessTarget = 'manageOptions' | 'pendingOverview'

/** What the event asks of whoever manages its gallery. */
export function getAccessCheck(now: Readonly<Preferences>) {
  if (!now.restrictManageGallery) return 'nothing'
  if (now.passwordRequired && now.passcode !== null) return 'passcode'
  return now.qrRequired ? 'eventCode' : 'nothing'
}
