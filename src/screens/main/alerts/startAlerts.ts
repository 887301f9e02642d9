// Which notices greet whoever comes to the main screen.
import { VideoEffect } from '../../../core/media/videoEffects.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { AlertName } from './alerts.ts'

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
  /** The event was loaded by another build of the application. */
  updated: boolean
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
    findings.updated && 'appUpdated',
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
