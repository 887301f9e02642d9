// How large the mosaic's wall becomes on paper.
import type { Size } from '../../../core/media/boxes.ts'
import { PaperSize } from '../../../core/media/paperSizes.ts'
import type { Preferences } from '../../../core/preferences.ts'
import { parseRecord } from '../../../core/values/json.ts'

type Wall = Pick<Preferences, 'mosaicLayoutOverlay' | 'mosaicLayoutColumns' | 'mosaicLayoutRows'>

const CM_PER_INCH = 2.54

/** Undefined while the wall has no template, columns or rows. */
export function measureBillboard({ mosaicLayoutOverlay, mosaicLayoutColumns, mosaicLayoutRows }: Readonly<Wall>) {
  const template = parseRecord<Partial<Size>>(mosaicLayoutOverlay)
  if (!template || !mosaicLayoutColumns || !mosaicLayoutRows) return undefined
  const { width = 0, height = 0 } = template
  const photo = width > 0 && height > 0 ? { width, height } : { width: 0, height: 0 }
  const paper = measurePaper(photo)
  const measure = (pixels: number, inches: number, count: number) =>
    `${pixels * count} px - ${inches * CM_PER_INCH * count} cm - ${inches * count}"`
  return {
    photos: mosaicLayoutColumns * mosaicLayoutRows,
    width: measure(photo.width, paper.width, mosaicLayoutColumns),
    height: measure(photo.height, paper.height, mosaicLayoutRows),
  }
}

/** In inches, the way round that the photo is. */
function measurePaper(photo: Size): Size {
  if (!photo.width) return photo
  const name = PaperSize.getPaperSize({ ...photo, numberOfPhotos: 0, photos: [] })
  const paper = PaperSize.getSizeInPixels(name, 1)
  // This one also stands for a size that no paper has.
  if (name === PaperSize.FORMAT_6X4_INCH) return paper
  const isTurned = photo.width > photo.height !== paper.width > paper.height
  return isTurned ? { width: paper.height, height: paper.width } : paper
}
