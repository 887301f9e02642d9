// What the device lets the application do. Files, networks and Bluetooth are the device host's, which needs no leave.
import { canFilm } from '../../platform/camera.ts'
import { isAllowed } from '../../platform/permissions.ts'

export async function checkAllPermissions() {
  const allowed = await Promise.all([isAllowed('camera'), isAllowed('microphone')])
  return allowed.every(Boolean)
}

/** Whether the device can do everything that the booth asks of its camera. */
export const checkCameraCompatible = async () => canFilm()
