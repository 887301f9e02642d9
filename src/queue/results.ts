// Finished results whose guests haven't decided yet, with the messages that they have asked for. What a crash leaves here
// is queued at the next start.
import type { KalvionSessionType } from '../core/enums.ts'
import { SharingAction } from '../core/enums.ts'
import { writeToAlbum } from '../core/media/album.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import type { EarlySharingOption, SharingEntry } from '../core/records.ts'
import { FINISHED_RESULTS } from '../core/storageKeys.ts'
import { readJson, saved, writeJson } from '../core/store.ts'
import { fillCell, type MosaicCell } from '../event/mosaicCells.ts'
import { exists } from '../platform/files.ts'
import { messageKinds } from '../statistics/share.ts'
import { countShares } from '../statistics/statistics.ts'
import { getEmailMessage, getSmsOrWhatsappMessage } from './messages/messages.ts'
import { addItemToQueue, addRequests, isQueued, isSameMessage, newRequest } from './records.ts'

export type FinishedResult = {
  mediaPath: string
  sessionType: KalvionSessionType
  /** The still photo that belongs to an animated result. */
  printableGifPath?: string
  mosaicPath?: string
  /** The cell that the mosaic's photo was made for, with its name. */
  mosaicPosition?: MosaicCell
  /** What the guests have asked for so far. Each request names its file. */
  collectedEntries?: readonly SharingEntry[]
  /** A file whose link they have seen: it is kept like the result itself, whatever they ask for. */
  linkedPath?: string
  /** Whom they have named before there was a result. */
  earlySharingOptions?: readonly EarlySharingOption[]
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

export const readResult = (mediaPath?: string) => readResults().find((result) => result.mediaPath === mediaPath)

/** The names of the files that guests have yet to decide about: they may still discard them. */
export const undecidedFiles = () =>
  new Set(
    readResults()
      .flatMap(({ mediaPath, printableGifPath, mosaicPath }) => [mediaPath, printableGifPath, mosaicPath])
      .flatMap((path) => (path ? getNameFromPath(path) : [])),
  )

/** The requests for those who were named early, without what was asked for again since. */
function earlyEntries({ mediaPath, sessionType, collectedEntries = [], earlySharingOptions = [] }: FinishedResult) {
  return earlySharingOptions
    .filter(({ value }) => value?.trim())
    .map(({ type, value, fromCode }) =>
      type === SharingAction.email
        ? newRequest({ action: type, body: getEmailMessage(sessionType), email: value, url: mediaPath })
        : newRequest({
            action: type,
            body: getSmsOrWhatsappMessage(sessionType, fromCode),
            phoneNr: value,
            url: mediaPath,
          }),
    )
    .filter((entry) => !collectedEntries.some((collected) => isSameMessage(collected, entry)))
}

/** The files of a result with the requests for each. What nobody asked for is uploaded all the same. */
export function itemsToQueue(result: FinishedResult) {
  const { mediaPath, printableGifPath, mosaicPath, linkedPath, collectedEntries = [] } = result
  const items = new Map<string, SharingEntry[]>()
  for (const entry of [...collectedEntries, ...earlyEntries(result)]) {
    const path = entry.url ?? mediaPath
    items.set(path, [...(items.get(path) ?? []), entry])
  }
  // The mosaic only comes along when nobody has asked for anything.
  const others = items.size === 0 ? [mediaPath, printableGifPath, mosaicPath] : [mediaPath, linkedPath]
  if (items.size === 1) others.push(printableGifPath)
  for (const path of others) if (path && !items.has(path)) items.set(path, [])
  return [...items].map(([path, entries]) => ({ path, entries }))
}

/**
 * Queues a result, copies its files to the event's album, and puts its photo onto the mosaic's wall. Settles once that
 * outlives a crash.
 */
export async function queueResult(given: FinishedResult) {
  // The guests may have asked for more while the disk was busy.
  const result = readResult(given.mediaPath) ?? given
  // All others were counted when they asked.
  countShares(
    earlyEntries(result).map(({ action, email, phoneNr }) => ({
      path: result.mediaPath,
      kind: messageKinds[action],
      recipient: email ?? phoneNr,
    })),
  )
  for (const { path, entries } of itemsToQueue(result)) {
    writeToAlbum(path)
    // Its guests may have seen a link to it, or the booth has died while it was being queued.
    if (isQueued(path)) addRequests(path, entries)
    else addItemToQueue(path, entries)
  }
  if (result.mosaicPosition) fillCell(result.mosaicPosition)
  // All at once: from now on, whoever asks for one of its files finds it in the queue. The disk keeps that order too.
  forgetResult(result.mediaPath)
  await saved()
}

/** At start-up: queues what was left. */
export async function queueLeftResults() {
  for (const result of readResults()) {
    if (await exists(result.mediaPath)) await queueResult(result)
    else forgetResult(result.mediaPath)
  }
}
