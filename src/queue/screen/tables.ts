/*
 * Holds the text keys and icons for the tabs and channels, from which the screen's labels are
 * looked up. The satisfies checks make a missing channel or an unknown text key a type error while
 * keeping the exact names.
 */
import type { SharingAction } from '../../core/enums.ts'
import type { TextKey } from '../../i18n/i18n.ts'
import type { IconName } from '../../ui/Icon.tsx'

/** The lists that the screen shows. */
export const tabs = {
  pending: { label: 'QUEUE_TAB_PENDING', title: 'QUEUE_PENDING_MEDIA' },
  successful: { label: 'QUEUE_TAB_SUCCESS', title: 'QUEUE_UPLOADED_MEDIA' },
  failed: { label: 'QUEUE_TAB_FAILED', title: 'QUEUE_UPLOADED_MEDIA_FAILED' },
} satisfies Record<string, { label: TextKey; title: TextKey }>

/**
 * Follows from the table, so a tab added there must be filled by sortIntoTabs too.
 */
export type Tab = keyof typeof tabs

/** How files leave the booth. */
export const channels = {
  aws: { label: 'QUEUE_GALLERY', icon: 'upload', pending: 'QUEUE_IN_APP_PENDING' },
  sms: { label: 'QUEUE_SMS', icon: 'sms', pending: 'QUEUE_SMS_PENDING' },
  whatsapp: { label: 'QUEUE_WHATSAPP', icon: 'whatsapp', pending: 'QUEUE_WP_PENDING' },
  email: { label: 'QUEUE_EMAIL', icon: 'email', pending: 'QUEUE_EMAIL_PENDING' },
} satisfies Record<SharingAction, { label: TextKey; icon: IconName; pending: TextKey }>
