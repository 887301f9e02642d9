// What this page may use. The booth's own browser allows everything from the start; others ask whoever sits before them.

type Device = 'camera' | 'microphone'

async function getState(device: Device) {
  try {
    return (await navigator.permissions.query({ name: device })).state
  } catch {
    return 'denied'
  }
}

export const isAllowed = async (device: Device) => (await getState(device)) === 'granted'

/** Asks for the camera, unless that was answered before. */
export async function requestCamera() {
  const state = await getState('camera')
  if (state !== 'prompt') return state === 'granted'
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true })
    for (const track of stream.getTracks()) track.stop()
    return true
  } catch (error) {
    // Without a camera nobody was asked.
    return (error as DOMException).name !== 'NotAllowedError'
  }
}
