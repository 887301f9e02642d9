// The send-out queue: each file that is to reach the event's gallery, with the messages that guests wait for.
import type { SharingEntry } from '../../core/records.ts'
import { MMKV_QUEUE } from '../../core/storageKeys.ts'
import { useJson, writeJson } from '../../core/store.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

export enum SharingAction {
  aws = 'aws',
  email = 'email',
  sms = 'sms',
  whatsapp = 'whatsapp',
}

export type QueueItem = {
  /** The file's name. It lies in the gallery's folder. */
  path: string
  insertTime: number
  /** In the order in which they are carried out. */
  sharing: SharingEntry[]
}

/** The queue for a component, which is drawn again whenever it changes. Absent while nothing is stored. */
export const useQueue = () => ({ queue: useJson<QueueItem[]>(MMKV_QUEUE), setQueue })

export function setQueue(next: readonly QueueItem[]) {
  writeJson(MMKV_QUEUE, next)
}

/** Queues a file, given by its full path, with what guests asked for. Settles once that outlives a crash. */
export async function addItemToQueue(_path: string | null | undefined, _entries: readonly SharingEntry[]) {
  notBuilt('addItemToQueue')
}

/** Starts to empty the folder of files that nobody needs again. */
export async function clearCacheFolder() {
  notBuilt('clearCacheFolder')
}
