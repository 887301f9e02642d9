// What the device lets the application do. Files, networks and Bluetooth are the device host's, which needs no leave.
import { debugLog } from '../../core/log/debugLog.ts'
import { areAllowed, type Device, requestDevices } from '../../platform/browser/permissions.ts'
import { canFilm } from '../../platform/devices/camera.ts'

/** By the names that the log has for them. */
const needed: Record<string, Device> = { CAMERA: 'camera', RECORD_AUDIO: 'microphone' }
const devices = Object.values(needed)

/** Asks for everything that the booth's features need. Answers whether it has all of it. */
export async function requestAllPermissions() {
  if (await requestDevices(...devices)) return true
  for (const [name, device] of Object.entries(needed)) {
    if (!(await areAllowed(device))) debugLog(`Permission denied: ${name}`)
  }
  return false
}

/** Whether the booth has everything that its features need. Asks nobody. */
export const checkAllPermissions = () => areAllowed(...devices)

/** Whether the device can do everything that the booth asks of its camera. */
export const checkCameraCompatible = async () => canFilm()
