// The event's album in the device's photo library. It stays when the event is closed, unless the operator removes it.
import { toCanvas } from 'qrcode'
import { t, translations } from '../../i18n/i18n.ts'
import { putInAlbum, removeAlbum, saveToAlbum } from '../../platform/album.ts'
import { encodePicture } from '../../platform/workers/encoder.ts'
import { debugLog } from '../log/debugLog.ts'
import { readPreferences } from '../preferences.ts'
import { getFileTime } from '../values/dates.ts'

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

/** Keeps a QR code as a picture that can be printed. Its name begins as given. Answers whether it is there. */
export async function downloadQR(name: string, text: string) {
  const canvas = document.createElement('canvas')
  await toCanvas(canvas, text, { width: 1024 })
  const picture = await encodePicture(await createImageBitmap(canvas), { type: 'image/png' })
  const { day, clock } = getFileTime()
  const saved = picture && (await putInAlbum(picture, `${name}-${day}${clock}.png`, nameAlbum(t('EVENT'))))
  if (!saved?.ok) debugLog(`Error saving QR: ${saved?.reason}`)
  return !!saved?.ok
}

/** Removes the album with everything in it, also the one from before a change of language. */
export async function deleteAlbum() {
  await Promise.all([...new Set(translations('EVENT').map(nameAlbum))].map(removeAlbum))
}
