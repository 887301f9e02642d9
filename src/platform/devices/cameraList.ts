// The cameras on this machine, and which of them is the front and which the back one.
import { CAMERA_NAMES } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'

export type Side = 'front' | 'back'

export type CameraDevice = {
  /** Another one after each start of the browser; empty as long as people haven't allowed the camera. */
  id: string
  name: string
  /** Tablets tell it. */
  side?: Side
}

/** The camera for a side; undefined while there is none at all. */
export const findCamera = async (side: Side) => chooseCamera(side, inKnownOrder(await listCameras()))

/**
 * The side that a camera names counts. Of those that name none, the first is the front camera and the second the back
 * one. A single camera serves as both.
 */
function chooseCamera<Device extends Pick<CameraDevice, 'side'>>(side: Side, devices: readonly Device[]) {
  const others = devices.filter((device) => !device.side)
  const isSecond = side === 'back' && !devices.some((device) => device.side === 'front')
  return devices.find((device) => device.side === side) ?? others[Number(isSecond)] ?? others[0] ?? devices[0]
}

async function listCameras() {
  const counts = new Map<string, number>()
  return (await navigator.mediaDevices.enumerateDevices()).flatMap((device): CameraDevice[] => {
    if (device.kind !== 'videoinput') return []
    // Two of the same make have one name.
    const count = (counts.get(device.label) ?? 0) + 1
    counts.set(device.label, count)
    const name = count > 1 ? `${device.label} (${count})` : device.label
    return [{ id: device.deviceId, name, side: readSide(device) }]
  })
}

function readSide(device: MediaDeviceInfo): Side | undefined {
  const [facing] = (device as InputDeviceInfo).getCapabilities?.().facingMode ?? []
  if (facing === 'user') return 'front'
  return facing === 'environment' ? 'back' : undefined
}

/** In the order in which they first came to this booth: the system's own order changes with the cables. */
function inKnownOrder(devices: readonly CameraDevice[]) {
  const names = readJson<string[]>(CAMERA_NAMES) ?? []
  const added = devices.map(({ name }) => name).filter((name) => name && !names.includes(name))
  if (added.length > 0) writeJson(CAMERA_NAMES, [...names, ...added])
  const order = [...names, ...added]
  return devices.toSorted((one, other) => order.indexOf(one.name) - order.indexOf(other.name))
}
