import { readPreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { lacksDropboxLogin, lacksGoogleLogin } from '../../gallery/drives/lacksLogin.ts'
import { raiseAlert } from '../../shell/alert.ts'
import { getRoute } from '../../shell/navigation.ts'

/** An event can switch on the upload to a cloud drive, but only the operator can log in there. */
export const askForLogin = () =>
  watchPreferences(['connectDropbox', 'dropboxToken', 'connectGoogleDrive', 'driveIsConnected'], (isFirst) =>
    raiseAlert(alert, isFirst),
  )

const alert = {
  title: 'SETTING_CLOUD_WARNING',
  text: 'SETTINGS_DROPBOXDRIVE_ALERT',
  button: 'SETTINGS_DROPBOXDRIVE_ALERT_CONFIRM',
  // Who is in the settings is about to log in.
  holds: () => lacksLogin() && getRoute() !== 'SettingsPage',
} as const

export function lacksLogin() {
  const preferences = readPreferences()
  return lacksDropboxLogin(preferences) || lacksGoogleLogin(preferences)
}
