import { notBuilt } from '../../platform/notBuilt.ts'
import type { MirteloGalleryEntry } from './records.ts'

/** In the order of the numbers in their names; none when their folder can't be read. */
export async function readMirteloGallery(): Promise<readonly MirteloGalleryEntry[]> {
  notBuilt('readMirteloGallery')
  return []
}
