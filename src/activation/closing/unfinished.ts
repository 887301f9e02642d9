import type { Queue } from '../../queue/records.ts'

export type Unfinished = { pending: number; failed: number }

/**
 * What would be lost with the queue, and with results that are still being made. A request that failed and will be tried
 * again is both.
 */
export function countUnfinished(queue: Queue, inTheMaking = 0): Unfinished {
  const requests = queue.flatMap(({ sharing }) => sharing)
  return {
    pending: requests.filter(({ finished }) => !finished).length + inTheMaking,
    failed: requests.filter(({ error }) => error).length,
  }
}
