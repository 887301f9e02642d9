import { after } from '../../core/clock.ts'
import { type Peripheral, scan } from '../../platform/bluetooth.ts'

/** The adapter needs its rest, and whoever looks for longer asks again. */
const LONGEST = 180_000

export type FoundDevice = Peripheral & { name: string }

/**
 * Looks for devices, for three minutes at most. `onList` gets those that are accepted, in the order in which they first
 * showed themselves. Answers the function that ends the search.
 */
export function searchDevices(accepts: (device: FoundDevice) => boolean, onList: (list: FoundDevice[]) => void) {
  const found = new Map<string, FoundDevice>()
  const stopScan = scan((peripheral) => {
    const device = { ...peripheral, name: peripheral.name || 'NO NAME' }
    if (!accepts(device)) return
    found.set(device.id, device)
    onList([...found.values()])
  })
  const stopWaiting = after(LONGEST, stopScan)
  return () => {
    stopWaiting()
    stopScan()
  }
}
