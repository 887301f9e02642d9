import { date } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { MMKV_QUEUE } from '../../core/storageKeys.ts'
import { writeJson } from '../../core/store.ts'
import { newRequest, readQueue } from '../../queue/records.ts'
import { undecidedFiles } from '../../queue/results.ts'
import { RetrieveAWSQueue } from './RetrieveAWSQueue.ts'
import type { LocalGalleryRecord } from './records.ts'

/**
 * Reads the booth's own gallery, and brings the send-out queue and the number of the next session up to date with it.
 * `cloudOrigin` tells that new files come from other booths.
 */
export async function refreshGallery(cloudOrigin: boolean) {
  const { eventID } = readPreferences()
  const records = await RetrieveAWSQueue.shared.getGalleryFiles()
  if (readPreferences().eventID !== eventID) return []
  raiseSessionNumber(records)
  if (!readPreferences().gdprDisableUploads) bookAsUploaded(records, cloudOrigin)
  return records
}

/** The next session gets a number that no file has yet, whichever booth has taken it. */
function raiseSessionNumber(records: readonly LocalGalleryRecord[]) {
  const { sessionID } = readPreferences()
  // Longer ones are no session's.
  const numbers = records.map(({ name }) => Number(/^(\d{1,9})-/.exec(name)?.[1] ?? 1))
  const next = Math.max(...numbers) + 1
  if (sessionID && sessionID < next) updatePreferences({ sessionID: next })
}

/** Files that the queue doesn't know came from elsewhere, unless their guests have yet to decide about them. */
function bookAsUploaded(records: readonly LocalGalleryRecord[], cloudOrigin: boolean) {
  const queue = readQueue() ?? []
  const known = new Set([...undecidedFiles(), ...queue.map(({ path }) => path)])
  const request = { ...newRequest({ action: SharingAction.aws }), finished: true, uploaded: true, cloudOrigin }
  const insertTime = date().getTime()
  const items = records
    .filter(({ name }) => !known.has(name))
    .map(({ name }) => ({ path: name, insertTime, sharing: [request] }))
  if (items.length > 0) writeJson(MMKV_QUEUE, [...queue, ...items])
}
