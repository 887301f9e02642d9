// What became of every photo and video: how often and in which ways it was shared. The event's owner reads it.
import { MMKV_STATS } from '../core/storageKeys.ts'
import { storageDel, storageGet, writeJson } from '../core/store.ts'
import { notBuilt } from '../platform/notBuilt.ts'

/** Empty for a file that has entered the send-out queue. The last two concern a session, not a file. */
export type ShareKind =
  '' | 'Email' | 'SMS' | 'Whatsapp' | 'QR' | 'General' | 'airdrop' | 'printed' | 'Cancel' | 'NewSession'

export async function updateStats(_path: string | null, _kind: ShareKind, _recipient?: string) {
  notBuilt('updateStats')
}

/** Forgets a file that was deleted. */
export const removeSessionEntry = (_path: string) => notBuilt('removeSessionEntry')

/** The file can be found in the cloud now. */
export const updateStatFileUploaded = (_name: string) => notBuilt('updateStatFileUploaded')

/** Replaces all statistics. */
export const addEventStats = (value: object) => writeJson(MMKV_STATS, value)

export const getStatistics = () => storageGet(MMKV_STATS)

export const deleteStats = () => storageDel(MMKV_STATS)

/** Answers whether the backend has taken everything that was due. */
export async function uploadStats() {
  notBuilt('uploadStats')
  return true
}

/** Whether the owner has closed the event. Asks the backend at most every four hours. */
export async function newBackendEventStatus() {
  notBuilt('newBackendEventStatus')
  return { eventClosed: false }
}
