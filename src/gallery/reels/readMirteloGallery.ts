import { notBuilt } from '../../platform/notBuilt.ts'

/** A finished show reel on this device. */
export type MirteloGalleryEntry = {
  name: string
  path: string
  /** Of its order. */
  id: number | string
}

/** In the order of the numbers in their names; none when their folder can't be read. */
export async function readMirteloGallery(): Promise<readonly MirteloGalleryEntry[]> {
  notBuilt('readMirteloGallery')
  return []
}
