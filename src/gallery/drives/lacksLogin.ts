import type { Preferences } from '../../core/preferences.ts'

// An event can switch a drive on, but only the operator can sign in to it.

export const lacksGoogleLogin = ({ connectGoogleDrive, driveIsConnected }: Readonly<Preferences>) =>
  connectGoogleDrive && !driveIsConnected

export const lacksDropboxLogin = ({ connectDropbox, dropboxToken }: Readonly<Preferences>) =>
  connectDropbox && !dropboxToken
