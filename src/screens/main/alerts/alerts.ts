// The notices of the main screen, with what each says and leads to.
import { type TextKey, t } from '../../../i18n/i18n.ts'
import { navigate, push } from '../../../shell/navigation.ts'
import { openClosing, refresh } from '../eventActions.ts'

/** What the buttons of a notice can do with the others. */
export type Notices = {
  /** `detail` follows the text, or the title of a notice without one. */
  showAlert: (name: AlertName, detail?: string) => void
  closeAlert: (name: AlertName) => void
}

type Remedy = {
  title: TextKey
  open: (notices: Notices) => void
  inSettings?: boolean
  /** The notice is there again when this was to no avail. */
  keepsNotice?: boolean
}

type Alert = {
  title: TextKey
  /** Without one it is a notice of something on its way, which nobody can close. */
  text?: TextKey
  /** Only closes the notice. */
  button?: TextKey
  /** Lead to where the cause can be mended. */
  remedies?: readonly Remedy[]
  /** What its closing leads to, whoever closes it and however. */
  onClose?: () => void
}

const permissions: Remedy = {
  title: 'ONBOARDING_PERMISSIONS_VIEW',
  open: () => navigate('Onboarding', { fromSettings: true }),
}

const aiSettings: Remedy = {
  title: 'ALERT_PHOTO_AI_OPEN_SETTINGS',
  inSettings: true,
  open: () =>
    navigate('SettingsPage', {
      activePage: 'menu_photo_ai',
      pageTitle: t('SETTINGS_PHOTO_AI'),
      pageSection: t('MENU_OPTION_PHOTO'),
    }),
}

const confirmRefresh: Remedy = { title: 'SETTINGS_REFRESH_BTN', open: refresh }
const confirmClosing: Remedy = { title: 'SETTINGS_CLOSE_EVENT_BTN', open: openClosing }

const makeShowReel: Remedy = {
  title: 'SETTINGS_MIRTELO_WARNING_BTN',
  keepsNotice: true,
  open: () =>
    push('SettingsPage', {
      activePage: 'menu_tools',
      pageTitle: t('SETTINGS_ADVANCED_TOOLS'),
      pageSection: t('SETTINGS_TOOLS'),
      showHighlight: true,
    }),
}

const WARNING = 'SESSION_ALERT_4K_TITLE'
const OK = 'BTN_OK'

const table = {
  permissions: {
    title: 'CLOSE_EVENT_WARNING_TITLE',
    text: 'WARNING_PERMISSION_NOT_GRANTED',
    remedies: [permissions],
  },
  cameraNotCompatible: { title: 'LEAVE_WARNING_TITLE', text: 'CAMERA_NOT_COMPATIBLE_ALERT_TITLE', button: OK },
  demoEvent: { title: 'DEMO_EVENT_ALERT_TITLE', text: 'DEMO_EVENT_ALERT_TEXT', button: 'BTN_UNDERSTOOD' },
  testEvent: { title: 'TEST_EVENT_ALERT_TITLE', text: 'TEST_EVENT_ALERT_TEXT', button: 'BTN_UNDERSTOOD' },
  testStation: {
    title: 'TEST_EVENT_ALERT_TITLE',
    text: 'TEST_EVENT_SHARING_STATION_ALERT_TEXT',
    button: 'BTN_UNDERSTOOD',
  },
  lowStorage: { title: 'LEAVE_WARNING_TITLE', text: 'LOW_FREE_SPACE_ALERT_TEXT', button: OK },
  lowMemory: { title: 'LEAVE_WARNING_TITLE', text: 'LOW_RAM_ALERT_TEXT', button: OK },
  noInternet: { title: 'ALERT_ERROR', text: 'ALERT_NO_INTERNET', button: OK },
  aiNeedsInternet: { title: WARNING, text: 'AI_ALERT_WIFI', button: OK },
  goProWithoutPhotos: { title: WARNING, text: 'SESSION_ALERT_GOPRO_MINI_PHOTOS_DISALLOWED', button: OK },
  template4K: { title: WARNING, text: 'SESSION_ALERT_4K_TEXT', button: OK },
  noAIScene: { title: WARNING, text: 'ALERT_PHOTO_AI_NO_SCENE', button: OK, remedies: [aiSettings] },
  noAIFilter: { title: WARNING, text: 'ALERT_PHOTO_AI_NO_FILTER', button: OK, remedies: [aiSettings] },
  notWithDSLR: { title: WARNING, text: 'DSLR_ALERT_NOT_SUPPORTED', button: OK },
  stationOutOfReach: { title: 'ALERT_ERROR', text: 'DROVANA_UNABLE_TO_CONNTECT', button: OK },
  locationNeeded: { title: WARNING, text: 'DROVANA_CONNECTION_ISSUE_LOCATION', button: OK },
  downloadingFiles: { title: 'EXTERNAL_SCREEN_DOWNLOADING_FILES' },
  refreshEvent: { title: 'MENU_REFRESH_EVENT', text: 'REFRESH_EVENT_ALERT_TEXT', remedies: [confirmRefresh] },
  appUpdated: {
    title: 'APP_UPDATED_TITLE',
    text: 'APP_UPDATED_WARNING',
    remedies: [{ ...confirmRefresh, keepsNotice: true }],
  },
  refreshing: { title: 'REFRESHING_THE_EVENT' },
  refreshFailed: { title: 'EVENT_LOADER_FAILED' },
  eventClosed: {
    title: 'LEAVE_WARNING_TITLE',
    text: 'ACTIVATE_EVENT_CLOSED',
    button: OK,
    onClose: () => push('CloseEvent', { eventAlreadyClosed: true, blockBack: true }),
  },
  closeEvent: { title: 'CLOSE_EVENT_TITLE', text: 'CLOSE_EVENT_ALERT_TEXT', remedies: [confirmClosing] },
  noShowReel: {
    title: 'SETTINGS_MIRTELO_WARNING',
    text: 'SETTINGS_MIRTELO_WARNING_TEXT',
    remedies: [{ ...confirmClosing, keepsNotice: true }, makeShowReel],
  },
} satisfies Record<string, Alert>

export type AlertName = keyof typeof table
export const alerts: Record<AlertName, Alert> = table
