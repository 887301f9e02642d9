// Finished results whose guests haven't decided yet. What a crash leaves here is queued at the next start, upload only.
import type { KalvionSessionType } from '../../core/enums.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

export type FinishedResult = {
  mediaPath: string
  sessionType: KalvionSessionType
  /** The still photo that belongs to an animated result. */
  printableGifPath?: string
  mosaicPath?: string
}

/** Keeps a finished result from being lost. Settles once that is certain. */
export async function noteResult(_result: FinishedResult): Promise<void> {
  notBuilt('noteResult')
}

/** The result is in the queue, or nobody wants it. */
export function forgetResult(_mediaPath: string) {
  notBuilt('forgetResult')
}

/** At start-up: queues what was left. */
export async function queueLeftResults(): Promise<void> {
  notBuilt('queueLeftResults')
}
