// The notices of the main screen: what each says, and which of them greet whoever comes to the screen.
import { navigate } from '../../app/navigation.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import type { Preferences } from '../../core/preferences.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'

type Remedy = { title: TextKey; open: () => void; inSettings?: boolean }

type Alert = {
  title: TextKey
  text: TextKey
  /** Only closes the notice. */
  button?: TextKey
  /** Leads to where the cause can be mended. */
  remedy?: Remedy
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

const WARNING = 'SESSION_ALERT_4K_TITLE'
const OK = 'BTN_OK'

const table = {
  permissions: {
    title: 'CLOSE_EVENT_WARNING_TITLE',
    text: 'WARNING_PERMISSION_NOT_GRANTED',
    remedy: permissions,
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
  noAIScene: { title: WARNING, text: 'ALERT_PHOTO_AI_NO_SCENE', button: OK, remedy: aiSettings },
  noAIFilter: { title: WARNING, text: 'ALERT_PHOTO_AI_NO_FILTER', button: OK, remedy: aiSettings },
  notWithDSLR: { title: WARNING, text: 'DSLR_ALERT_NOT_SUPPORTED', button: OK },
} satisfies Record<string, Alert>

export type AlertName = keyof typeof table
export const alerts: Record<AlertName, Alert> = table

/** What the booth found out about its machine. */
export type Findings = {
  permitted: boolean
  /** False only for the run that found it out. */
  cameraCompatible: boolean
  /** Bytes. A total of 0 means that nobody knows. */
  storage: { free: number; total: number }
  memory: number
  /** The device was told of its memory before. */
  memoryTold: boolean
}

/** What else the route asks for takes the place of the greetings. */
type Params = { hideAlerts?: boolean; refreshAlert?: boolean; closeAlert?: boolean }

type Settings = Pick<
  Preferences,
  | 'isDemoEvent'
  | 'isTestingEvent'
  | 'onlineSyncMode'
  | 'drovanaStationMode'
  | 'showSlomo'
  | 'slomoRecordingTime'
  | 'selectedSlomoFilters'
>

const GB = 1_000_000_000

/** The notices for whoever comes to the main screen, in this order. */
export function startAlerts(settings: Settings, params: Params, findings: Findings): AlertName[] {
  const { permitted, cameraCompatible, storage } = findings
  const names: (AlertName | false | undefined)[] = [
    !permitted && 'permissions',
    !cameraCompatible && !params.hideAlerts && 'cameraNotCompatible',
    greeting(settings, params),
    storage.total > 0 && storage.free < 2 * GB && 'lowStorage',
    isShortOfMemory(settings, findings) && 'lowMemory',
  ]
  return names.filter((name) => !!name) as AlertName[]
}

function greeting(settings: Settings, { hideAlerts, refreshAlert, closeAlert }: Params): AlertName | undefined {
  const { isDemoEvent, isTestingEvent, onlineSyncMode, drovanaStationMode } = settings
  if (hideAlerts || refreshAlert || closeAlert || !(isDemoEvent || isTestingEvent)) return undefined
  if (onlineSyncMode || drovanaStationMode) return 'testStation'
  return isDemoEvent ? 'demoEvent' : 'testEvent'
}

/** Turning a long slow-motion clip round takes more memory than anything else. */
function isShortOfMemory(settings: Settings, { memory, memoryTold }: Findings) {
  const { showSlomo, slomoRecordingTime, selectedSlomoFilters, onlineSyncMode, drovanaStationMode } = settings
  return (
    !memoryTold &&
    !onlineSyncMode &&
    !drovanaStationMode &&
    memory <= 5 * GB &&
    showSlomo &&
    slomoRecordingTime > 4 &&
    selectedSlomoFilters.some(({ effect }) => effect === VideoEffect.BOOMERANG)
  )
}
