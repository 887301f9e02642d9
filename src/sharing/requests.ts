// What guests ask for: messages with the link to a file.
import { date } from '../core/clock.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import type { SharingEntry } from '../core/records.ts'
import { saved } from '../core/store.ts'
import { isQueued, isSameMessage, type Queue, readQueue, setQueue } from '../queue/records.ts'
import { noteResult, readResult } from '../queue/results.ts'
import { getSharedFile, type SharedResult } from './sharedResult.ts'

/**
 * Keeps requests: those for a fresh result until the guest is done with it, others in the queue. True once they outlive a
 * crash, and only then may the guest read that the file is on its way.
 */
export async function collect(result: SharedResult, entries: readonly SharingEntry[]) {
  const noted = result.fromProcessPage ? readResult(result.mediaPath) : undefined
  if (noted && !isQueued(noted.mediaPath)) {
    await noteResult({ ...noted, collectedEntries: [...(noted.collectedEntries ?? []), ...entries] })
    return saved()
  }
  return manageQueue(result, entries) && saved()
}

/** Guests get to see a link to this file. The result itself goes online anyway. */
export function noteLink({ mediaPath, fromProcessPage }: SharedResult, path: string) {
  const noted = fromProcessPage && path !== mediaPath && readResult(mediaPath)
  if (noted) noteResult({ ...noted, linkedPath: path })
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
  let next = queue
  for (const entry of entries) {
    for (const url of paths) {
      const path = getNameFromPath(url)
      const sharing = next.filter((item) => item.path === path).flatMap((item) => item.sharing)
      const waits = sharing.some((held) => !held.finished && isSameMessage(held, entry))
      if (sharing.length === 0 || waits) continue
      next = [
        ...next.filter((item) => item.path !== path),
        { path, insertTime, sharing: [...sharing, { ...entry, url }] },
      ]
    }
  }
  return next
}
