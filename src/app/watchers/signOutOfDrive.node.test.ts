/*
 * Checks that the stored Google account goes as soon as the drive is switched off, be it through
 * the event data or straight in the preferences.
 */
import { expect, test } from 'vitest'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { GOOGLE_ACCOUNT } from '../../core/storageKeys.ts'
import { storageGet, storageSet } from '../../core/store.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { signOutOfDrive } from './signOutOfDrive.ts'

test.each([
  {
    way: 'with its switch',
    disconnect: () => UpdatingEventData.shared.updateEventData([{ key: 'connect_google_drive', val: false }]),
  },
  { way: 'while the event is loaded again', disconnect: () => updatePreferences({ connectGoogleDrive: false }) },
])('the booth keeps no access to a drive that is switched off $way', ({ disconnect }) => {
  updatePreferences({ connectGoogleDrive: true, driveIsConnected: true })
  storageSet(GOOGLE_ACCOUNT, 'a token')
  const stop = signOutOfDrive()
  // With both preferences true the watcher has to leave the token alone. This also shows that the
  // later loss comes from `disconnect`, not from starting the watcher.
  expect(storageGet(GOOGLE_ACCOUNT)).toBe('a token')
  disconnect()
  expect(readPreferences().driveIsConnected).toBe(false)
  expect(storageGet(GOOGLE_ACCOUNT)).toBeUndefined()
  stop()
})
