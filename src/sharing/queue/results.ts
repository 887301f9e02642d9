// Finished results whose guests haven't decided yet. What a crash leaves here is queued at the next start, upload only.
import type { KalvionSessionType } from '../../core/enums.ts'
import { getNameFromPath } from '../../core/fileTypes.ts'
import { FINISHED_RESULTS } from '../../core/storageKeys.ts'
import { readJson, saved, writeJson } from '../../core/store.ts'
import { exists } from '../../platform/files.ts'
import { addItemToQueue, readQueue } from './records.ts'

export type FinishedResult = {
  mediaPath: string
  sessionType: KalvionSessionType
  /** The still photo that belongs to an animated result. */
  printableGifPath?: string
  mosaicPath?: string
}

const readResults = () => readJson<FinishedResult[]>(FINISHED_RESULTS) ?? []

const withoutResult = (mediaPath: string) => readResults().filter((result) => result.mediaPath !== mediaPath)

/** Keeps a finished result from being lost. Settles once that is certain. */
export async function noteResult(result: FinishedResult) {
  writeJson(FINISHED_RESULTS, [...withoutResult(result.mediaPath), result])
  await saved()
}

/** The result is in the queue, or nobody wants it. */
export const forgetResult = (mediaPath: string) => writeJson(FINISHED_RESULTS, withoutResult(mediaPath))

/** At start-up: queues what was left. A crash may have come while the files of a result were being queued. */
export async function queueLeftResults() {
  for (const { mediaPath, printableGifPath, mosaicPath } of readResults()) {
    for (const path of [mediaPath, printableGifPath, mosaicPath]) {
      const isQueued = readQueue()?.some((item) => item.path === getNameFromPath(path ?? ''))
      if (path && !isQueued && (await exists(path))) await addItemToQueue(path, [])
    }
    forgetResult(mediaPath)
  }
}
