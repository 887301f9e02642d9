// How the results of a run get into the queue, which others may have changed while the run waited for an answer.

import { SharingAction } from '../core/enums.ts'
import type { SharingEntry } from '../core/records.ts'
import type { Queue, QueueItem } from './records.ts'

/** What became of a request. */
export type Outcome = { path: string; request: SharingEntry; change: Partial<SharingEntry> }

/** The same thing for the same recipient. */
export const isSameRequest = (one: SharingEntry, other: SharingEntry) =>
  one.action === other.action &&
  (one.email || '') === (other.email || '') &&
  (one.phoneNr || '') === (other.phoneNr || '')

/** A run looks for each request of a long queue, which seldom changes meanwhile. */
const indexes = new WeakMap<Queue, Map<string, QueueItem[]>>()

function findItems(queue: Queue, path: string) {
  let index = indexes.get(queue)
  if (!index) {
    index = new Map()
    for (const item of queue) index.set(item.path, [...(index.get(item.path) ?? []), item])
    indexes.set(queue, index)
  }
  return index.get(path) ?? []
}

/** The request as it is in the queue now. Nothing when it was deleted or carried out meanwhile. */
export function findRequest(queue: Queue, path: string, request: SharingEntry) {
  for (const { sharing } of findItems(queue, path)) {
    const found = sharing.find((stored) => isInState(stored, request))
    if (found) return found
  }
  return undefined
}

/**
 * A guest may ask again for a message that was sent before: that is another request. So is the upload of a file that has
 * been replaced meanwhile.
 */
const isInState = (stored: SharingEntry, request: SharingEntry) =>
  isSameRequest(stored, request) && stored.finished === request.finished && stored.version === request.version

const isUpload = ({ action, uploaded }: SharingEntry) => action === SharingAction.aws && uploaded

/**
 * The queue with the outcomes in it. Only what is still there is changed. Items of one file become one, with the upload
 * that has worked before the messages that waited for it.
 */
export function mergeOutcomes(queue: Queue, outcomes: readonly Outcome[]): Queue {
  const items = new Map<string, QueueItem & { sharing: SharingEntry[] }>()
  for (const item of queue) {
    const { sharing, ...first } = items.get(item.path) ?? { ...item, sharing: [] }
    for (const request of item.sharing) {
      const isHeld = sharing.some((held) =>
        request.action === SharingAction.aws ? isSameRequest(held, request) : isInState(held, request),
      )
      if (!isHeld) sharing.push(request)
    }
    items.set(item.path, { ...first, sharing })
  }

  for (const { path, request, change } of outcomes) {
    const { sharing = [] } = items.get(path) ?? {}
    const position = sharing.findIndex((stored) => isInState(stored, request))
    if (position < 0) continue
    sharing[position] = { ...(sharing[position] as SharingEntry), ...change }
    sharing.sort((one, other) => Number(isUpload(other)) - Number(isUpload(one)))
  }
  return [...items.values()]
}
