import { readPreferences } from '../../core/preferences.ts'
import { navigate, push } from '../../shell/navigation.ts'

/** Opens the side menu; first the event's code or the passcode, when the operator has locked it with one. */
export function openMenu(showPassword: () => void) {
  const { qrRequired, passwordRequired, isTestingEvent } = readPreferences()
  if (qrRequired) push('ScanQREvent', { isTestingEvent, securityCheck: true })
  else if (passwordRequired) showPassword()
  else navigate('Menu')
}
