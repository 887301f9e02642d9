import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { MMKV_LOW_RAM } from '../../core/storageKeys.ts'
import { readJson } from '../../core/store.ts'
import { deviceInfo, getStorage } from '../../platform/device.ts'
import { checkAllPermissions, checkCameraCompatible } from '../onboarding/permissions.ts'
import type { Findings } from './alerts.ts'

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
  }
}

async function testCameraOnce() {
  if (readPreferences().cameraCompatible !== null) return true
  const cameraCompatible = await checkCameraCompatible()
  updatePreferences({ cameraCompatible })
  return cameraCompatible
}
