import { type Preferences, readPreferences, updatePreferences } from '../../../core/preferences.ts'
import { MMKV_APP_INSTALLED_BUILD, MMKV_LOW_RAM } from '../../../core/storageKeys.ts'
import { readJson, storageGet, storageSet } from '../../../core/store.ts'
import { deviceInfo, getStorage } from '../../../platform/device.ts'
import { checkAllPermissions, checkCameraCompatible } from '../../onboarding/permissions.ts'
import type { Findings } from './startAlerts.ts'

/** Looks at the machine. None of the questions waits for another. */
export async function lookAtMachine(): Promise<Findings> {
  const [permitted, cameraCompatible, storage] = await Promise.all([
    checkAllPermissions(),
    testCameraOnce(),
    getStorage(),
  ])
  return {
    permitted,
    cameraCompatible,
    storage,
    memory: deviceInfo.totalMemory,
    memoryTold: readJson(MMKV_LOW_RAM) === true,
    updated: noticeUpdate(),
  }
}

async function testCameraOnce() {
  if (readPreferences().cameraCompatible !== null) return true
  const cameraCompatible = await checkCameraCompatible()
  updatePreferences({ cameraCompatible })
  return cameraCompatible
}

/** Whether this is another build than the one that loaded the event. Asked a second time, it no longer is. */
function noticeUpdate() {
  const before = storageGet(MMKV_APP_INSTALLED_BUILD)
  storageSet(MMKV_APP_INSTALLED_BUILD, deviceInfo.buildNumber)
  return before !== undefined && before !== deviceInfo.buildNumber && isOwnEvent(readPreferences())
}

/** Neither an event to try things out, nor that of another device. */
export const isOwnEvent = ({
  isDemoEvent,
  isTestingEvent,
  onlineSyncMode,
  drovanaStationMode,
}: Readonly<Preferences>) => !isDemoEvent && !isTestingEvent && !onlineSyncMode && !drovanaStationMode
