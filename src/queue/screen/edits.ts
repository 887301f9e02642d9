// What the operator changes in the queue. A run may be under way: it looks at each request again before it acts.
import { date } from '../../core/clock.ts'
import { SharingAction } from '../../core/enums.ts'
import type { SharingEntry } from '../../core/records.ts'
import type { Queue } from '../records.ts'
import { type QueueRow, requestOf } from './rows.ts'

const unsent = { finished: false, uploaded: false, error: null }

/** All files go online again, or only those that haven't got there. Messages stay as they are. */
export function reuploadAllFiles(queue: Queue, failedOnly: boolean): Queue {
  const insertTime = date().getTime()
  function renew(entry: SharingEntry) {
    if (entry.cloudOrigin) return { ...entry, finished: true, uploaded: true, error: null }
    return entry.action === SharingAction.aws && (entry.error || !failedOnly) ? { ...entry, ...unsent } : entry
  }
  return queue.map(({ path, sharing }) => ({ path, insertTime, sharing: sharing.map(renew) }))
}

/** The guest gets the message once more. */
export function reUploadSocialAction(queue: Queue, { path, share }: QueueRow): Queue {
  const request = requestOf(path, share)
  const renew = (entry: SharingEntry) => (requestOf(path, entry) === request ? { ...entry, ...unsent } : entry)
  return queue.map((item) =>
    item.path === path ? { path, insertTime: date().getTime(), sharing: item.sharing.map(renew) } : item,
  )
}

/** Nobody tries these again. What has gone out meanwhile stays listed. */
export function deleteFromQueue(queue: Queue, rows: readonly QueueRow[]): Queue {
  const deleted = new Set(rows.map(({ path, share }) => requestOf(path, share)))
  return queue.map((item) => {
    const sharing = item.sharing.filter((entry) => !entry.error || !deleted.has(requestOf(item.path, entry)))
    return sharing.length < item.sharing.length ? { ...item, sharing } : item
  })
}
