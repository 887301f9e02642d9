import { KalvionSessionType } from '../core/enums.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import { findTypeByShortWord } from '../core/sessionTypes.ts'
import type { MosaicCell } from '../event/mosaicCells.ts'

/** What the sharing screen hands to the pages that open over it. */
export type SharedResult = {
  /** The file on show. */
  mediaPath?: string
  /** It is the fresh result of a session. */
  fromProcessPage?: boolean
  /** The still photo that belongs to an animated result. */
  printableGifPath?: string
  usePrintableGifPath?: boolean
  mosaicPath?: string
  useMosaicPath?: boolean
  /** The files to move between, or to share at once with `multiShare`. */
  listFiles?: readonly { path: string }[]
  multiShare?: boolean
}

export type SharingPageParams = SharedResult & {
  mosaicPosition?: MosaicCell
  sessionType?: KalvionSessionType
  fromGalleryItem?: boolean
  mirteloItem?: boolean
}

/** What a session has just produced. */
export type FreshResult = SharingPageParams & { mediaPath: string; sessionType: KalvionSessionType }

/** Which file of a result is on show, and is to be shared. */
export function getSharedFile(result: SharedResult) {
  if (result.usePrintableGifPath && result.printableGifPath) return result.printableGifPath
  return (result.useMosaicPath && result.mosaicPath) || result.mediaPath
}

/** As what kind of result a file is shared: AI pictures and mosaics count as photos, both files of a burst as its video. */
export const getScreenSessionType = (path: string) =>
  findTypeByShortWord((word) => getNameFromPath(path).includes(word)) ?? KalvionSessionType.photo
