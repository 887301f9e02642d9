import { emit } from '../../core/events.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

/**
 * Finds GoPros and connects one of them. How that goes is told by events (`events.ts`); the camera that is connected is in
 * `goPro.ts`.
 */
export class ManageGoPro {
  static readonly shared = new ManageGoPro()

  /** Looks for GoPros, for three minutes at most. Those of an earlier search stay in the list. */
  startScan() {
    notBuilt('ManageGoPro')
  }

  stopScan() {}

  clearList() {
    emit('manageGoProEventList', [])
  }

  /** Over Bluetooth and the camera's own Wi-Fi. `id` is that of a GoPro in the list. */
  async connectWireless(_id: string) {
    emit('manageGoProEventIsFailed', true)
  }

  /** Of those in the list, and of all that were ever connected. */
  async connectByCable(_id: string) {
    emit('manageGoProEventIsFailed', true)
  }

  /** Also ends a connection that is being made. */
  async disconnectDevice() {}
}
