import { after, ofDevice, Run } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { type Peripheral, scan, switchOn } from '../../platform/devices/bluetooth.ts'

/** The adapter needs its rest, and whoever looks for longer asks again. */
const LONGEST = 180_000

export type FoundDevice = Peripheral & { name: string }

/**
 * Looks for devices, for three minutes at most. `onList` gets those that are accepted, in the order in which they first
 * showed themselves. Answers the function that ends the search.
 */
export function searchDevices(accepts: (device: FoundDevice) => boolean, onList: (list: FoundDevice[]) => void) {
  const run = new Run()
  const found = new Map<string, FoundDevice>()

  function report(peripheral: Peripheral) {
    const device = { ...peripheral, name: peripheral.name || 'NO NAME' }
    if (!accepts(device)) return
    found.set(device.id, device)
    onList([...found.values()])
  }

  async function search() {
    const { ok } = await switchOn()
    if (!ok) debugLog('The user refuse to enable bluetooth')
    const ended = await scan(report, run.signal)
    if (!ended.ok) debugLog(`Error scaning BT devices. Error: ${ended.reason}`)
  }

  search()
  const stopWaiting = after(ofDevice(LONGEST), () => run.cancel())
  return () => {
    stopWaiting()
    run.cancel()
  }
}
