import { navigate, push } from '../../app/navigation.ts'
import { readPreferences } from '../../core/preferences.ts'

/** Opens the side menu; first the event's code or the passcode, when the operator has locked it with one. */
export function openMenu(showPassword: () => void) {
  const { qrRequired, passwordRequired } = readPreferences()
  if (qrRequired) askForCode()
  else if (passwordRequired) showPassword()
  else navigate('Menu')
}

/** The event's code opens the menu. */
export const askForCode = () =>
  push('ScanQREvent', { isTestingEvent: readPreferences().isTestingEvent, securityCheck: true })
