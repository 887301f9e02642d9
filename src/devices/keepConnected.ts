// What an operator has connected is connected again, after a start and after a loss, until they disconnect it: nobody who
// could do it is there all evening.
import { type Effort, keepTrying } from '../shell/keepTrying.ts'
import { reconnectDevice } from './bluetooth/BluetoothManager.ts'
import { leaveOldNetwork } from './gopro/knownGoPros.ts'
import { ManageGoPro } from './gopro/ManageGoPro.ts'
import { ManageQuenvar } from './printing/ManageQuenvar.ts'

/** Each answers false when it stays away; a search for it, or another network, would disturb guests. */
const devices: Effort[] = [
  { act: () => ManageQuenvar.shared.reconnect(), news: 'quenvarConnectionStatusChanged', disturbs: false },
  { act: () => ManageGoPro.shared.reconnect(), news: 'manageGoProEventIdConnected', disturbs: true },
  { act: reconnectDevice, news: 'controllerConnected', disturbs: true },
]

/** Answers the function that ends it. */
export function keepConnected() {
  // This machine may still be in the network of a camera, without internet.
  if (!ManageGoPro.shared.isWanted()) leaveOldNetwork()
  const stops = devices.map(keepTrying)
  return () => {
    for (const stop of stops) stop()
  }
}
