import { after } from '../../core/clock.ts'
import { getPaperSizeFromName } from '../../core/media/mediaNames.ts'
import { PaperSize } from '../../core/media/paperSizes.ts'
import { findPrintSheet } from '../../devices/printing/printJob.ts'
import { printImage } from '../../devices/printing/systemPrint.ts'
import { showBanner } from '../../shell/banner.ts'
import { updateStats } from '../../statistics/statistics.ts'
import { getSharedFile, type SharingPageParams } from '../sharedResult.ts'

let isPrinting = false

/** Prints on the system's own printer. Of a strip the whole sheet is printed, also when its mosaic is on show. */
export async function openSystemPrintDialog(result: SharingPageParams) {
  // No dialog keeps a second tap from a second print.
  if (isPrinting) return
  isPrinting = true
  showBanner('SHARING_PRINTING', 'success')

  // Of a burst only the still photo can be printed, whatever is on show.
  const printable = { ...result, usePrintableGifPath: true }
  const photo = getSharedFile({ ...printable, useMosaicPath: false }) ?? ''
  const sheet = await findPrintSheet(photo)
  const path = sheet === photo ? (getSharedFile(printable) ?? '') : sheet
  // A mosaic's own name tells no paper.
  const id = getPaperSizeFromName(photo)
  // In thousandths of an inch.
  const done = await printImage(path, { id, ...PaperSize.getSizeInPixels(id, 1000) })
  if (done.ok) updateStats(path, 'printed')
  else showBanner('ERROR_GENERIC', 'error', 2000)
  after(1000, () => {
    isPrinting = false
  })
}
