// The send-out queue: each file that is to reach the event's gallery, with the messages that guests wait for.
import { date } from '../core/clock.ts'
import { SharingAction } from '../core/enums.ts'
import { guestFolders } from '../core/guest.ts'
import { debugLog } from '../core/log/debugLog.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import type { Preferences } from '../core/preferences.ts'
import type { SharingEntry } from '../core/records.ts'
import { MMKV_PREFERENCES, MMKV_QUEUE } from '../core/storageKeys.ts'
import { readJson, saved, useJson, writeJson } from '../core/store.ts'
import { getChangedValues } from '../core/tree/changedValues.ts'
import { externalCache, list, remove } from '../platform/files.ts'
import { updateStats } from '../statistics/statistics.ts'
import { filmCopies } from '../ui/media/filmCopies.ts'
import { isFileOnline } from './nextStep.ts'

export type QueueItem = {
  /** The file's name. It lies in the gallery's folder, its thumbnail in the folder below. */
  path: string
  /** In milliseconds since 1970. */
  insertTime: number
  /** In the order in which they are carried out. Finished ones stay. */
  sharing: readonly SharingEntry[]
}

export type Queue = readonly QueueItem[]

export const readQueue = () => readJson<Queue>(MMKV_QUEUE)

/** Whether a file, given by its path, is in the queue. */
export const isQueued = (path: string) => !!readQueue()?.some((item) => item.path === getNameFromPath(path))

/** The queue for a component, which is drawn again whenever it changes. Absent while nothing is stored. */
export const useQueue = () => ({ queue: useJson<Queue>(MMKV_QUEUE), setQueue })

export function setQueue(next: Queue) {
  debugLog(`Added to queue: ${JSON.stringify(getChangedValues(readQueue(), next))}`)
  writeJson(MMKV_QUEUE, next)
}

/** A request that nobody has worked on yet. */
export const newRequest = <Action extends SharingAction>(
  request: Pick<SharingEntry<Action>, 'action' | 'body' | 'email' | 'phoneNr' | 'url'>,
) => ({
  finished: false,
  uploaded: false,
  cloudOrigin: false,
  error: null,
  ...request,
})

/** The same text for the same recipient. */
export const isSameMessage = (one: SharingEntry, other: SharingEntry) =>
  (['action', 'body', 'email', 'phoneNr'] as const).every((field) => one[field] === other[field])

/** Queues a file, given by its full path, with what guests asked for: at once. Settles when that outlives a crash. */
export async function addItemToQueue(path: string | null | undefined, entries: readonly SharingEntry[]) {
  const preferences = readJson<Preferences>(MMKV_PREFERENCES)
  if (!path || !preferences) return
  updateStats(path, '')
  const name = getNameFromPath(path)
  if (preferences.gdprDisableUploads || !name) return
  const item = {
    path: name,
    insertTime: date().getTime(),
    sharing: [...entries, newRequest({ action: SharingAction.aws })],
  }
  writeJson(MMKV_QUEUE, [...(readQueue() ?? []), item])
  await saved()
}

/** Adds what guests asked for to a file that is in the queue already, except for what it has. */
export function addRequests(path: string, entries: readonly SharingEntry[]) {
  const name = getNameFromPath(path)
  const join = (item: QueueItem) => {
    const added = entries.filter((entry) => !item.sharing.some((held) => isSameMessage(held, entry)))
    return { ...item, sharing: [...item.sharing, ...added] }
  }
  writeJson(
    MMKV_QUEUE,
    readQueue()?.map((item) => (item.path === name ? join(item) : item)),
  )
}

/** Brings a file online again that has been replaced. An upload under way, which is of the old one, no longer counts. */
export function reUploadFileToCloud(path: string) {
  const name = getNameFromPath(path)
  const renew = (entry: SharingEntry) =>
    entry.action === SharingAction.aws
      ? { ...entry, uploaded: false, finished: false, version: (entry.version ?? 0) + 1 }
      : entry
  const queue = readQueue()
  if (queue) setQueue(queue.map((item) => (item.path === name ? { ...item, sharing: item.sharing.map(renew) } : item)))
}

/** Puts a file before all others, unless it is online. The run under way leaves the others to the next one. */
export function putFirst(path: string) {
  const name = getNameFromPath(path)
  const queue = readQueue() ?? []
  const isAwaited = (item: QueueItem) => item.path === name && !isFileOnline(item)
  writeJson(MMKV_QUEUE, [...queue.filter(isAwaited), ...queue.filter((item) => !isAwaited(item))])
}

/**
 * Removes what earlier runs left in the folder of files that nobody needs again, once that is certain. What comes there
 * meanwhile stays, and so do guests' files, which go with their guest, and the copies of films, which go with their event.
 */
export async function clearCacheFolder(whenSafe?: Promise<unknown>) {
  const left = await list(externalCache)
  await whenSafe
  for (const { path } of left ?? []) if (path !== guestFolders && path !== filmCopies) remove(path)
}
