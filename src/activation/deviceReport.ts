// What the event's owner learns about this device.
import { date } from '../core/clock.ts'
import { sendDeviceInfo } from '../core/internet/backend.ts'
import { readPreferences } from '../core/preferences.ts'
import { capitalize } from '../core/values/texts.ts'
import { deviceInfo, getMemory, getStorage } from '../platform/device.ts'

/**
 * Counts in units of 2^30 bytes and gives text: 6442450944 becomes '6.00'.
 */
const gigabytes = (bytes: number) => (bytes / 2 ** 30).toFixed(2)

/**
 * Here `device` is the device's name and `name` its model. `registerDeviceInfo` sends them
 * differently, so a change of these two fields affects its report as well.
 */
export async function fetchDeviceInfo() {
  const [memory, storage] = await Promise.all([getMemory(), getStorage()])
  return {
    device: deviceInfo.name,
    finger_print: deviceInfo.id,
    used_ram: gigabytes(memory.total - memory.free),
    total_ram: gigabytes(memory.total),
    used_storage: gigabytes(storage.total - storage.free),
    total_storage: gigabytes(storage.total),
    app_version: deviceInfo.version,
    os_version: deviceInfo.release,
    name: deviceInfo.model,
    platform: 'Android',
  }
}

/** Nobody waits for it, and nobody is told when it fails. */
export async function registerDeviceInfo() {
  // Read before the first wait, so the report names the event that was current at the call.
  const { eventID, userToken } = readPreferences()
  const facts = await fetchDeviceInfo()
  // `device` and `name` must follow the spread to replace its values. The time is UTC without
  // milliseconds, as in '2024-03-05 07:08:09'.
  await sendDeviceInfo({
    id_event: eventID,
    token: userToken,
    ...facts,
    device: `${capitalize(deviceInfo.brand)} (${deviceInfo.model})`,
    name: facts.device,
    last_connection: date().toISOString().slice(0, 19).replace('T', ' '),
  })
}
