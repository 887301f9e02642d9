import { ofDevice, sleep } from '../../core/clock.ts'
import { endGuest, giveUpFinishing } from '../../core/guest.ts'
import { deleteAlbum } from '../../core/media/album.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../core/preferences.ts'
import {
  DRIVE_UPLOADS,
  FILE_IDS,
  FINISHED_RESULTS,
  GOOGLE_ACCOUNT,
  LOCKED_SINCE,
  MMKV_APP_INSTALLED_BUILD,
  MMKV_LOW_RAM,
  MMKV_MIRTELO_USED,
  MMKV_PENDING_MIRTELO,
  MMKV_TIME_LAST_CHECKED_EVENT_STATUS,
  MMKV_UPLOAD_CREDS,
  OLD_SOUNDS,
  OPERATOR_ERRORS,
  OWN_WRITES,
  REEL_ORDERS,
  REMOVED_TEMPLATES,
  TEXTS_BEHIND,
  WALL_BEHIND,
} from '../../core/storageKeys.ts'
import { storageDel } from '../../core/store.ts'
import { ManageQuenvar } from '../../devices/printing/ManageQuenvar.ts'
import { deleteRemoved } from '../../event/files/removedTemplates.ts'
import { sendOwnWrites } from '../../event/sync/ownWrites.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { RetrieveAWSQueue } from '../../gallery/files/RetrieveAWSQueue.ts'
import { HttpServer } from '../../gallery/station/HttpServer.ts'
import { setQueue } from '../../queue/records.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'
import { reset } from '../../shell/navigation.ts'
import { deleteStats } from '../../statistics/statistics.ts'
import { clearUserFolders } from '../folders.ts'

/** What the store keeps of an event besides its preferences, its queue and its statistics. */
const eventKeys = [
  DRIVE_UPLOADS,
  FILE_IDS,
  FINISHED_RESULTS,
  GOOGLE_ACCOUNT,
  LOCKED_SINCE,
  MMKV_UPLOAD_CREDS,
  MMKV_TIME_LAST_CHECKED_EVENT_STATUS,
  MMKV_LOW_RAM,
  MMKV_PENDING_MIRTELO,
  MMKV_MIRTELO_USED,
  MMKV_APP_INSTALLED_BUILD,
  OLD_SOUNDS,
  OPERATOR_ERRORS,
  OWN_WRITES,
  REEL_ORDERS,
  REMOVED_TEMPLATES,
  TEXTS_BEHIND,
  WALL_BEHIND,
]

type Leaving = {
  /** The event's photos and videos go from the device's photo library too. */
  withAlbum?: boolean
}

/** Ends the event on this device. */
export async function leaveEvent(leaving?: Leaving) {
  await forgetEvent(leaving)
  reset('Landingscreen')
}

/**
 * The next event finds nothing of this one. The preferences go last, so that a crash on the way leaves the booth in the
 * event, which can be left again.
 */
export async function forgetEvent({ withAlbum = false }: Leaving = {}) {
  giveUpFinishing()
  await Promise.all([SendOutQueue.shared.stop(), endOfChanges(), HttpServer.leave()])
  ManageQuenvar.shared.disconnectQuenvar()
  for (const key of eventKeys) storageDel(key)
  deleteStats()
  setQueue([])
  // The album is named after the event.
  if (withAlbum) await deleteAlbum()
  // Its other booths' files must not come into folders that are cleared.
  await RetrieveAWSQueue.shared.emptyPendingFiles()
  await clearUserFolders()
  await endGuest()
  setPreferences(defaultPreferences)
}

/** The backend learns the last changes, and no file comes late. Nobody waits long for one that keeps silent. */
const endOfChanges = () =>
  Promise.race([
    Promise.all([sendOwnWrites(), deleteRemoved(readPreferences()), UpdatingEventData.shared.end()]),
    sleep(ofDevice(10_000)),
  ])
