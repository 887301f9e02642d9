// What this page may use. The booth's own browser allows everything from the start; others ask whoever sits before them.
import { debugLog } from '../../core/log/debugLog.ts'

export type Device = 'camera' | 'microphone'

const kinds: Partial<Record<PermissionName, MediaDeviceKind>> = { camera: 'videoinput', microphone: 'audioinput' }

/** A device that isn't plugged in misses no permission: nobody can be asked for it yet. */
async function getState(name: PermissionName): Promise<PermissionState> {
  try {
    const { state } = await navigator.permissions.query({ name })
    const kind = kinds[name]
    if (state !== 'prompt' || !kind) return state
    const plugged = await navigator.mediaDevices.enumerateDevices()
    return plugged.some((device) => device.kind === kind) ? state : 'granted'
  } catch {
    return 'denied'
  }
}

export async function areAllowed(...devices: readonly Device[]) {
  const states = await Promise.all(devices.map(getState))
  return states.every((state) => state === 'granted')
}

/** Whether some of it is refused, and the browser asks for none of it again. */
export async function isRefusedForGood(...names: readonly PermissionName[]) {
  const states = await Promise.all(names.map(getState))
  return states.includes('denied') && !states.includes('prompt')
}

/** Asks at once for all that nobody has decided about. Answers whether all of it may be used then. */
export async function requestDevices(...devices: readonly Device[]) {
  const states = await Promise.all(devices.map(getState))
  const isOpen = (device: Device) => states[devices.indexOf(device)] === 'prompt'
  if (states.includes('prompt')) {
    try {
      const stream = await navigator.mediaDevices.getUserMedia({ video: isOpen('camera'), audio: isOpen('microphone') })
      for (const track of stream.getTracks()) track.stop()
    } catch (error) {
      if ((error as DOMException).name !== 'NotAllowedError') debugLog(`Permission request failed: ${error}`)
    }
  }
  return areAllowed(...devices)
}
