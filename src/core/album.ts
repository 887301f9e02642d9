// The event's album in the device's photo library. It stays when the event is closed, unless the operator removes it.
import { t, translations } from '../i18n/i18n.ts'
import { removeAlbum, saveToAlbum } from '../platform/album.ts'
import { debugLog } from './debugLog.ts'
import { readPreferences } from './preferences.ts'

/** "EVENT 57" in the given language's word for event. */
const nameAlbum = (event: string) => `${event.toUpperCase()} ${readPreferences().eventID}`

/** Copies a finished photo or video into the album. Answers whether it is there. */
export async function writeToAlbum(path: string) {
  const album = nameAlbum(t('EVENT'))
  const isSaved = !!path && (await saveToAlbum(path, album)).ok
  if (isSaved) debugLog(`File saved to phone gallery album ${album}`)
  else if (!path) debugLog('savePicture invalid filepath or albumName')
  return isSaved
}

/** Removes the album with everything in it, also the one from before a change of language. */
export async function deleteAlbum() {
  await Promise.all([...new Set(translations('EVENT').map(nameAlbum))].map(removeAlbum))
}
