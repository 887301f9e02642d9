// What guests ask for: messages with the link to a file.
import { date } from '../core/clock.ts'
import { SharingAction } from '../core/enums.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import type { SharingEntry } from '../core/records.ts'
import { FINISHED_RESULTS, MMKV_QUEUE } from '../core/storageKeys.ts'
import { saved } from '../core/store.ts'
import { forgetFailures } from '../queue/patience.ts'
import {
  addItemToQueue,
  isQueued,
  isSameMessage,
  putFirst,
  type Queue,
  type QueueItem,
  readQueue,
  setQueue,
} from '../queue/records.ts'
import { noteResult, readResult } from '../queue/results.ts'
import { SendOutQueue } from '../queue/SendOutQueue.ts'
import { getSharedFile, type SharedResult } from './sharedResult.ts'

/**
 * Keeps requests: those for a fresh result until the guest is done with it, others in the queue. True once they outlive a
 * crash, and only then may the guest read that the file is on its way.
 */
export async function collect(result: SharedResult, entries: readonly SharingEntry[]) {
  const noted = result.fromProcessPage ? readResult(result.mediaPath) : undefined
  if (noted) {
    await noteResult({ ...noted, collectedEntries: [...(noted.collectedEntries ?? []), ...entries] })
    return saved(FINISHED_RESULTS)
  }
  return manageQueue(result, entries) && saved(MMKV_QUEUE)
}

/** Guests get to see a link to this file, so it goes online now, before all others. Messages follow when they are done. */
export function noteLink({ mediaPath, fromProcessPage }: SharedResult, path: string) {
  const noted = fromProcessPage && readResult(mediaPath)
  if (noted && path !== mediaPath) noteResult({ ...noted, linkedPath: path })
  if (noted && !isQueued(path)) addItemToQueue(path, [])
  putFirst(path)
  // What has failed isn't tried again for a minute: nobody stands there for so long.
  forgetFailures([SharingAction.aws])
  SendOutQueue.shared.catchUp()
}

/** Answers whether there is a file in the queue that they can join. */
function manageQueue({ multiShare, listFiles = [], ...result }: SharedResult, entries: readonly SharingEntry[]) {
  const paths = multiShare ? listFiles.map(({ path }) => path) : [getSharedFile(result) ?? '']
  const queue = readQueue() ?? []
  const next = addToItems(queue, paths, entries, date().getTime())
  if (next !== queue) setQueue(next)
  return paths.some(isQueued)
}

/** The queue with the requests added to the items of these files. They move to its end. A file without one gets none. */
export function addToItems(
  queue: Queue,
  paths: readonly string[],
  entries: readonly SharingEntry[],
  insertTime: number,
): Queue {
  const held = new Map<string, readonly SharingEntry[]>()
  for (const { path, sharing } of queue) held.set(path, [...(held.get(path) ?? []), ...sharing])

  const changed = new Map<string, QueueItem>()
  for (const url of paths) {
    const path = getNameFromPath(url)
    for (const entry of entries) {
      const sharing = changed.get(path)?.sharing ?? held.get(path)
      const waits = sharing?.some((request) => !request.finished && isSameMessage(request, entry))
      if (sharing && !waits) changed.set(path, { path, insertTime, sharing: [...sharing, { ...entry, url }] })
    }
  }
  return changed.size > 0 ? [...queue.filter(({ path }) => !changed.has(path)), ...changed.values()] : queue
}
