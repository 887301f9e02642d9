import { date, ofDevice, sleep } from '../../../core/clock.ts'
import { API_CUSTOM_OVERLAY_DEV, API_CUSTOM_OVERLAY_PROD, NEW_API_KALVION_PROD } from '../../../core/constants.ts'
import { getGuestFolder } from '../../../core/guest.ts'
import { backendAddress } from '../../../core/internet/backend.ts'
import { debugLog } from '../../../core/log/debugLog.ts'
import { readPreferences } from '../../../core/preferences.ts'
import { put } from '../../../platform/files.ts'
import { request } from '../../../platform/internet/http.ts'
import type { CaptionEntry } from './captions.ts'

/** Guests wait no longer for their words. */
const PATIENCE = 15_000

/**
 * Has the service write texts on a frame of the event. Answers the address of the new frame, or false without one: then the
 * event's own serves.
 */
export async function requestCustomOverlay(overlayFileID: number | string, captions: readonly CaptionEntry[]) {
  const folder = getGuestFolder()
  const { env, eventToken } = readPreferences()
  const service = env === NEW_API_KALVION_PROD ? API_CUSTOM_OVERLAY_PROD : API_CUSTOM_OVERLAY_DEV
  // The service fetches the frame itself. The token makes this a secret, so nobody logs what is sent.
  const image = `${backendAddress(env, 'assets', overlayFileID)}?access_token=${eventToken}`
  const answer = await Promise.race([
    request(service, { method: 'POST', json: { image, cardData: JSON.stringify(captions) } }),
    sleep(ofDevice(PATIENCE)),
  ])
  const { success, data } = (answer?.ok && answer.json<{ success?: boolean; data?: string }>()) || {}
  const picture = success ? await readPNG(data) : undefined
  const path = `${folder}/custom_captions_overlay-${date().getTime()}.png`
  // What comes after its guest has left is for nobody.
  if (picture && folder === getGuestFolder() && (await put(path, picture)).ok) return `file://${path}`
  debugLog(`The captions could not be written: ${answer ? `status ${answer.status}` : 'the service keeps silent'}`)
  return false
}

const head = 'data:image/png;base64,'
/** How every PNG begins, in Base64. */
const signature = 'iVBORw0KGgo'

/** The picture in a data address. Undefined for anything else than a PNG that can be drawn. */
async function readPNG(address: unknown) {
  if (typeof address !== 'string' || !address.startsWith(head + signature)) return undefined
  try {
    const bytes = Uint8Array.from(atob(address.slice(head.length)), (letter) => letter.charCodeAt(0))
    const picture = new Blob([bytes])
    const drawn = await createImageBitmap(picture)
    drawn.close()
    return picture
  } catch {
    return undefined
  }
}
