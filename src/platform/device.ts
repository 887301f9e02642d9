// Facts about the machine on which the booth runs.
import { saved } from '../core/store.ts'
import { facts } from './facts.ts'
import { ask, host } from './host.ts'

/** `id` has 16 hexadecimal digits and stays the same for this installation; `buildNumber` is that of the application. */
export const deviceInfo = facts.device

/** Bytes of the disk that holds the booth's files. */
export const getStorage = () => ask(() => host.device.storage(), { free: 0, total: 0 })

/** Bytes of main memory. */
export const getMemory = () => ask(() => host.device.memory(), { free: 0, total: deviceInfo.totalMemory })

/** The address of this machine in the local network, if possible in the wireless one of that name; empty without one. */
export const getIpAddress = (network?: string) => ask(() => host.device.ipAddress(network), '')

/** Ends the page with its browser, which the booth then starts anew. First all is on the disk: without that the page stays. */
export async function restartBooth() {
  if (await saved()) await ask(() => host.page.restart(), undefined)
}
