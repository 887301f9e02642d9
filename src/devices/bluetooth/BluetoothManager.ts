import { debugLog } from '../../core/log/debugLog.ts'
import { connect, disconnect } from '../../platform/devices/bluetooth.ts'
import { controllers } from './controllers.ts'

/** The controller that sessions drive. Nothing of it is stored: operators connect it after each start. */
export class BluetoothManager {
  static readonly shared = new BluetoothManager()

  id: string | null = null
  /** The service that it is written to. */
  uuid: string | null = null
  /** A kind of `controllers`. */
  type: string | null = null

  /** A device of no known kind gets no commands: those of the one before could do anything. */
  setType(name: string) {
    const kinds = Object.entries(controllers)
    this.type = kinds.find(([, { names }]) => names.some((text) => name.includes(text)))?.[0] ?? null
  }
}

export async function connectDevice(id: string) {
  const answer = await connect(id)
  if (!answer.ok) {
    debugLog(`Fail connecting to a device ${id}. Error: ${answer.reason}`)
    return false
  }
  const { name, services } = answer.value
  const [uuid] = services
  if (!name || !uuid) {
    // No command would reach what shows as connected.
    await disconnect(id)
    return false
  }
  Object.assign(BluetoothManager.shared, { id, uuid })
  BluetoothManager.shared.setType(name)
  debugLog(`Connection success or there is already an existing one ${id}`)
  return true
}

export async function removeDevice(id: string) {
  const done = await disconnect(id)
  if (!done.ok) return debugLog(`Fail to remove the BT device ${id}. Error: ${done.reason}`)
  Object.assign(BluetoothManager.shared, { id: null, uuid: null, type: null })
  debugLog(`Remove BT device success ${id}`)
}
