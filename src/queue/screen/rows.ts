// What the operator sees of the queue: one row for each request, in the list that tells what became of it.

import { SharingAction } from '../../core/enums.ts'
import type { SharingEntry } from '../../core/records.ts'
import { t } from '../../i18n/i18n.ts'
import type { Queue } from '../records.ts'
import type { Tab } from './tables.ts'

export type QueueRow = {
  /** The file's name. */
  path: string
  share: SharingEntry
  /** Stays the same when a run sorts the queue anew. */
  key: string
}

/** Two rows with the same one ask for the same thing for the same recipient. */
export const requestOf = (path: string, { action, email, phoneNr }: SharingEntry) =>
  [path, action, email || phoneNr].join('|')

/** The latest session first. */
export function listRows(queue: Queue): QueueRow[] {
  const listed = new Map<string, number>()
  return queue
    .map((item) => ({ ...item, session: Number.parseInt(item.path, 10) || 0 }))
    .sort((one, other) => other.session - one.session)
    .flatMap(({ path, sharing }) =>
      sharing.map((share) => {
        const request = requestOf(path, share)
        const count = (listed.get(request) ?? 0) + 1
        listed.set(request, count)
        return { path, share, key: `${request}|${count}` }
      }),
    )
}

/** While files go online, one counts as done when it was uploaded; the storage confirms it a run later. */
export function sortIntoTabs(rows: readonly QueueRow[], busy: boolean): Record<Tab, QueueRow[]> {
  const isDone = ({ finished, uploaded, error }: SharingEntry) => finished || (busy && uploaded && !error)
  return {
    pending: rows.filter(({ share }) => !isDone(share) && !share.error),
    // What came from the cloud was never sent from here.
    successful: rows.filter(({ share }) => isDone(share) && !share.cloudOrigin),
    failed: rows.filter(({ share }) => share.error),
  }
}

export const isUpload = ({ share }: QueueRow) => share.action === SharingAction.aws

/** How many requests of each kind are left, those that failed included. */
export function countPending(rows: readonly QueueRow[]) {
  const counts = { aws: 0, sms: 0, whatsapp: 0, email: 0 }
  for (const { share } of rows) if (!share.finished) counts[share.action]++
  return counts
}

/** Why a request has failed. Services answer with texts and numbers of their own. */
export function getErrorText(error: SharingEntry['error']) {
  if (!error) return t('QUEUE_NO_ERROR')
  if (String(error) === '404') return t('QUEUE_FILE_NOT_FOUND')
  return String(error) === '500' ? t('QUEUE_UPLOADING_ERROR') : String(error)
}
