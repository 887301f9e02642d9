import { date } from '../../core/clock.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { getOrientation, type Orientation } from '../../platform/browser/orientation.ts'
import { takePicture } from '../../platform/devices/camera.ts'
import { put } from '../../platform/files.ts'
import { preparePicture } from '../../platform/pictures.ts'

export type PhotoFile = { path: string; width: number; height: number; orientation: Orientation }

let taken = 0

/** Takes a photo with the open camera. It counts only once its file is whole; undefined when there is none. */
export async function takePhoto(): Promise<PhotoFile | undefined> {
  const path = `${getGuestFolder()}/${date().getTime()}-${++taken}.jpg`
  const shot = await takePicture()
  if (!shot) return undefined
  // The result is drawn from it right after the last photo.
  preparePicture(path, shot.picture)
  const kept = await put(path, shot.picture)
  if (kept.ok) return { path, width: shot.width, height: shot.height, orientation: getOrientation() }
  debugLog(`The photo can't be kept: ${kept.reason}`)
  return undefined
}
