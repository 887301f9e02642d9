import { Run } from '../../../src/core/clock.ts'
import { defaultPreferences, setPreferences } from '../../../src/core/preferences.ts'
import { openStore } from '../../../src/core/store.ts'
import { getAccessToken } from '../../../src/gallery/drives/googleAccount.ts'
import { createIfNotExistsFolder } from '../../../src/gallery/drives/googleDrive.ts'
import { uploadFiles } from '../../../src/gallery/drives/uploadFiles.ts'
import { connect } from '../../../src/platform/host.ts'
import { signInToGoogle } from '../../../src/test/google.ts'

declare global {
  /** The milliseconds that the gallery takes to Google Drive, into a new folder. */
  function uploadGallery(eventID: number): Promise<number>
  /** What whoever uploads on their own needs: a folder, and what lets them in. */
  function openFolder(name: string): Promise<{ folder?: string; token?: string }>
}

connect()
await openStore()
setPreferences({ ...defaultPreferences, connectGoogleDrive: true })
await signInToGoogle()

globalThis.uploadGallery = async (eventID) => {
  setPreferences({ ...defaultPreferences, eventID, connectGoogleDrive: true, driveIsConnected: true })
  const begun = performance.now()
  const outcome = await uploadFiles({ kind: 'rendered', drive: 'google' }, new Run(), () => {})
  if (outcome !== 'SETTING_CLOUD_UPLOAD_SUCCESS') throw new Error(outcome)
  return performance.now() - begun
}

globalThis.openFolder = async (name) => ({
  folder: await createIfNotExistsFolder(name),
  token: await getAccessToken(),
})
