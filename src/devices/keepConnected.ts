// What an operator has connected is connected again, after a start and after a loss, until they disconnect it: nobody who
// could do it is there all evening.
import { after } from '../core/clock.ts'
import { type AppEvents, on } from '../core/events.ts'
import { logError } from '../shell/errors.ts'
import { whenNoGuest } from '../shell/guests.ts'
import { reconnectDevice } from './bluetooth/BluetoothManager.ts'
import { leaveOldNetwork } from './gopro/knownGoPros.ts'
import { ManageGoPro } from './gopro/ManageGoPro.ts'
import { ManageQuenvar } from './printing/ManageQuenvar.ts'

type Kind = {
  /** Answers false when it stays away; true also when nobody wants it. */
  reconnect: () => Promise<boolean>
  /** Tells that one was connected, or lost. */
  news: keyof AppEvents
  /** A search for it, or another network, would disturb guests: it is left to the time between them. */
  disturbs: boolean
}

const kinds: Kind[] = [
  { reconnect: () => ManageQuenvar.shared.reconnect(), news: 'quenvarConnectionStatusChanged', disturbs: false },
  { reconnect: () => ManageGoPro.shared.reconnect(), news: 'manageGoProEventIdConnected', disturbs: true },
  { reconnect: reconnectDevice, news: 'controllerConnected', disturbs: true },
]

/** From a loss to the first try. Each pause after one in vain is twice as long as the last. */
const SOON = 2000
const LONGEST = 5 * 60_000
/** Not every loss tells itself. */
const LOOK = 15_000

/** Answers the function that ends it. */
export function keepConnected() {
  // This machine may still be in the network of a camera, without internet.
  if (!ManageGoPro.shared.isWanted()) leaveOldNetwork()
  const stops = kinds.map(keep)
  return () => {
    for (const stop of stops) stop()
  }
}

function keep({ reconnect, news, disturbs }: Kind) {
  let pause = SOON
  let isTrying = false
  let hasEnded = false
  const act = async () => {
    if (isTrying || hasEnded) return
    isTrying = true
    // An error in one try must not be the end of all.
    const isThere = await reconnect().catch(logError)
    isTrying = false
    if (hasEnded) return
    wait(isThere ? LOOK : pause)
    pause = isThere ? SOON : Math.min(2 * pause, LONGEST)
  }
  const look = () => (disturbs ? whenNoGuest(act) : act())
  let stopWaiting = after(0, look)
  function wait(time: number) {
    stopWaiting()
    stopWaiting = after(time, look)
  }
  const stopListening = on(news, () => {
    pause = SOON
    if (!isTrying) wait(SOON)
  })
  return () => {
    hasEnded = true
    stopWaiting()
    stopListening()
  }
}
