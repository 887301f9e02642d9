// The photos that fill the mosaic.
import type { TemplateLayout } from '../../core/records.ts'
import { notBuilt } from '../../platform/notBuilt.ts'
import type { Photo } from '../photo/layers.ts'

/** Fills a free cell of the wall outside of a session. False when there is none, or the photos can't be drawn. */
export async function addTile(_photos: readonly Photo[], _template: TemplateLayout): Promise<boolean> {
  notBuilt('addTile')
  return false
}
