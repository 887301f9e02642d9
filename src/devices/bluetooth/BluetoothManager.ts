import { emit } from '../../core/events.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { CONNECTED_CONTROLLER } from '../../core/storageKeys.ts'
import { readJson, storageDel, writeJson } from '../../core/store.ts'
import { connect, disconnect, switchOn } from '../../platform/devices/bluetooth.ts'
import { controllers } from './controllers.ts'

type Controller = { id: string; uuid: string; type: string | null }

/** The controller that sessions drive. */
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
  const before = readJson<Controller>(CONNECTED_CONTROLLER)
  if (before && before.id !== id) disconnect(before.id)
  const { shared } = BluetoothManager
  Object.assign(shared, { id, uuid })
  shared.setType(name)
  writeJson(CONNECTED_CONTROLLER, { id, uuid, type: shared.type })
  emit('controllerConnected', id)
  debugLog(`Connection success or there is already an existing one ${id}`)
  return true
}

/** Connects the controller again that the operator has connected. Answers false when it stays away. */
export async function reconnectDevice() {
  const controller = readJson<Controller>(CONNECTED_CONTROLLER)
  if (!controller || !readPreferences().eventID) return true
  await switchOn()
  const { ok } = await connect(controller.id)
  // Meanwhile the operator may have chosen another one, or none.
  if (readJson<Controller>(CONNECTED_CONTROLLER)?.id !== controller.id) disconnect(controller.id)
  else if (ok) Object.assign(BluetoothManager.shared, controller)
  return ok
}

export async function removeDevice(id: string) {
  storageDel(CONNECTED_CONTROLLER)
  const done = await disconnect(id)
  if (!done.ok) return debugLog(`Fail to remove the BT device ${id}. Error: ${done.reason}`)
  Object.assign(BluetoothManager.shared, { id: null, uuid: null, type: null })
  debugLog(`Remove BT device success ${id}`)
}
