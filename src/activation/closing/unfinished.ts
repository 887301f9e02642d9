import type { Queue } from '../../queue/records.ts'

export type Unfinished = { pending: number; failed: number }

/** What would be lost with the queue. A request that failed and will be tried again is both. */
export function countUnfinished(queue: Queue): Unfinished {
  const requests = queue.flatMap(({ sharing }) => sharing)
  return {
    pending: requests.filter(({ finished }) => !finished).length,
    failed: requests.filter(({ error }) => error).length,
  }
}
