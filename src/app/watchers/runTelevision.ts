import { readPreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { showTelevision } from '../../platform/devices/television.ts'

/** Shows the television as long as it is switched on. */
export function runTelevision() {
  let stop = () => {}
  const end = watchPreferences(['externalScreen'], () => {
    stop()
    stop = readPreferences().externalScreen ? showTelevision() : () => {}
  })
  return () => {
    end()
    stop()
  }
}
