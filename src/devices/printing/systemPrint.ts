import type { PaperSizeName } from '../../core/media/paperSizes.ts'
import type { Done } from '../../platform/files.ts'
import { notBuilt } from '../../platform/notBuilt.ts'

/** The paper to print on. Its sides are in thousandths of an inch. */
export type MediaSize = { id: PaperSizeName; width: number; height: number }

/** Prints a picture on the system's own printer. Settles once the system has taken it. */
export async function printImage(_path: string, _media: MediaSize): Promise<Done> {
  notBuilt('the system printer')
  return { ok: false, reason: 'not built' }
}
