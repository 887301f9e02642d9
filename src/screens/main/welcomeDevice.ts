import { registerDeviceInfo } from '../../activation/deviceReport.ts'
import { setIdSingular } from '../../core/internet/analytics.ts'
import { restoreOrientation } from '../../core/orientation.ts'
import { readPreferences } from '../../core/preferences.ts'
import { uploadCreds } from '../../queue/uploadCreds.ts'
import { isOwnEvent } from './alerts/findings.ts'

/** What the event's home does whenever it is built. Nobody waits for any of it. */
export function welcomeDevice() {
  const preferences = readPreferences()
  setIdSingular(preferences.qzUserID)
  restoreOrientation()
  // Also for an event that is tried out: its guests' messages need the uploads.
  uploadCreds()
  if (isOwnEvent(preferences)) registerDeviceInfo()
}
