import { NEW_API_KALVION_DEV } from '../core/constants.ts'
import { readPreferences } from '../core/preferences.ts'
import { MMKV_UPLOAD_CREDS } from '../core/storageKeys.ts'
import { storageGet, storageSet } from '../core/store.ts'
import { fetchCredentials } from '../platform/internet/objectStorage.ts'

/**
 * Gets the credentials with which the event's files are uploaded, once for each event. They are kept as they come, which
 * is enciphered: only the host can read them. When that fails, the next call tries again.
 */
export async function uploadCreds() {
  const { env, eventID, eventData, userToken } = readPreferences()
  if (eventID === null || storageGet(MMKV_UPLOAD_CREDS) !== undefined) return
  const backend = env === NEW_API_KALVION_DEV ? 'DEV' : 'PROD'
  const credentials = await fetchCredentials(backend, String(eventID), eventData ? String(userToken) : undefined)
  // The event may have been closed meanwhile; the next one has its own.
  if (credentials && readPreferences().eventID === eventID) storageSet(MMKV_UPLOAD_CREDS, credentials)
}
