import { isFileOnline } from '../../../queue/nextStep.ts'
import type { Queue } from '../../../queue/records.ts'
import type { GalleryItem } from '../../screen/tiles/rows.ts'

/** A photo or film of the reel. */
export type MirteloMediaChoice = GalleryItem

export const MOST_MEDIA = 10

/** Takes a file out of the reel, or puts it at its end as long as there is room. */
export function toggleSelectGalleryItems(choices: readonly MirteloMediaChoice[], file: MirteloMediaChoice) {
  const others = choices.filter(({ key }) => key !== file.key)
  return others.length < choices.length || choices.length >= MOST_MEDIA ? others : [...choices, file]
}

/** The backend makes reels of what it has: the files whose upload has ended. */
export function selectUploaded<File extends { readonly name: string }>(files: readonly File[], queue: Queue = []) {
  const uploaded = new Set(queue.filter(isFileOnline).map(({ path }) => path))
  return files.filter(({ name }) => uploaded.has(name))
}
