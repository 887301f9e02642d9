import { every, ofDevice } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { readPreferences } from '../../core/preferences.ts'
import { RESTARTED_FOR } from '../../core/storageKeys.ts'
import { storageDel, storageGet, storageSet } from '../../core/store.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { restartBooth } from '../../platform/device.ts'
import { readDisplays } from '../../platform/devices/displays.ts'
import { showTelevision } from '../../platform/devices/television.ts'
import { whenNoGuest } from '../../shell/guests.ts'

/** Displays that are plugged in find their places in several steps. */
const LOOK_AGAIN = 3000

/** Shows the television as long as it is switched on, and keeps the booth itself off it. */
export function runTelevision() {
  let stops: (() => void)[] = []
  const stop = () => {
    for (const end of stops) end()
    stops = []
  }
  const end = watchPreferences(['externalScreen'], () => {
    stop()
    if (readPreferences().externalScreen)
      stops = [showTelevision(), every(ofDevice(LOOK_AGAIN), () => whenNoGuest(comeBack))]
    // Who switches it on again wants another try.
    else storageDel(RESTARTED_FOR)
  })
  return () => {
    end()
    stop()
  }
}

/**
 * Once for each arrangement of displays, unless that has helped: some can't be mended, and guests would see the booth start
 * all evening.
 */
function comeBack() {
  const displays = readDisplays()
  if (!displays || !readPreferences().externalScreen) return
  if (!displays.isAstray) return storageDel(RESTARTED_FOR)
  if (displays.arrangement === storageGet(RESTARTED_FOR)) return
  debugLog('The booth is on the wrong display, and starts anew to come back')
  storageSet(RESTARTED_FOR, displays.arrangement)
  restartBooth()
}
