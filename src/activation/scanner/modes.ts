// What the scanner is opened for.
import type { TextKey } from '../../i18n/i18n.ts'
import { goBack, navigate, replace, reset } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'

type Mode = Routes['ScanQREvent']
type Texts = { title?: TextKey; text: TextKey }

/** The first mode that is on has the word. */
const texts: [keyof Mode, Texts][] = [
  ['isTestingEvent', { title: 'SCANNING_TEST_EVENT_TITLE', text: 'SCANNING_TEST_EVENT_TEXT' }],
  ['closingEvent', { title: 'CLOSE_EVENT_TITLE', text: 'CLOSE_EVENT_TEXT' }],
  ['securityCheck', { text: 'SETTINGS_QR_SECURITY_CHECK' }],
  ['onlineSync', { title: 'SCANNING_ONLINE_SYNC_EVENT_TITLE', text: 'SCANNING_ONLINE_SYNC_EVENT_TEXT' }],
  ['drovanaStation', { title: 'SCANNING_DROVANA_EVENT_TITLE', text: 'SCANNING_DROVANA_EVENT_TEXT' }],
]
const usual: Texts = { title: 'SCAN_QR_TITLE', text: 'ACTIVE_EVENT_TEXT' }

export const findTexts = (mode: Mode) => texts.find(([name]) => mode[name])?.[1] ?? usual

/** Whether only the code of the event in use is of any interest. */
export const asksForOwnCode = ({ closingEvent, securityCheck }: Mode) => !!closingEvent || !!securityCheck

/** Opens what the event's own code is the key to. */
export function openLocked({ closingEvent, securityCheckGalleryManage, securityCheckGalleryPending }: Mode) {
  if (closingEvent) return replace('CloseEvent', { eventAlreadyClosed: false })
  if (!securityCheckGalleryManage && !securityCheckGalleryPending) return reset('Main', { openSettingsPage: true })
  goBack()
  navigate('Gallery', securityCheckGalleryManage ? { allowAccessManage: true } : { allowAccessPending: true })
}
