import type { PaperSizeName } from '../../core/media/paperSizes.ts'
import { printOnSystem } from '../../platform/devices/printing.ts'
import type { Done } from '../../platform/files.ts'

/** The paper to print on. Its sides are in thousandths of an inch. */
export type MediaSize = { id: PaperSizeName; width: number; height: number }

/** Prints a picture on the system's own printer. Settles once the system has taken it. */
export function printImage(path: string, { width, height }: MediaSize): Promise<Done> {
  // The system knows papers upright, and turns the picture.
  const inches = [Math.min(width, height), Math.max(width, height)].map((side) => side / 1000)
  return printOnSystem(path, `custom_photo_${inches.join('x')}in`)
}
