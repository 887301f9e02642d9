import { readPreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'
import { signOut } from '../../gallery/drives/googleAccount.ts'

/** Whoever switches Google Drive off, here or at the event's backend: the booth keeps no access to it. */
export const signOutOfDrive = () =>
  watchPreferences(['connectGoogleDrive', 'driveIsConnected'], () => {
    const { connectGoogleDrive, driveIsConnected } = readPreferences()
    if (!connectGoogleDrive || !driveIsConnected) signOut()
  })
