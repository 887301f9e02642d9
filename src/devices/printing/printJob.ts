// What the print box gets for one picture: a request that describes it, and the picture made ready for paper.
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { getPaperSizeFromName } from '../../core/media/mediaNames.ts'
import { readPreferences } from '../../core/preferences.ts'
import { deviceInfo } from '../../platform/device.ts'
import { exists, externalCache, list } from '../../platform/files.ts'
import { addPrintMarginsPaddings } from './addPrintMarginsPaddings.ts'
import { choosePageSize } from './pageSizes.ts'

/** Each job's. */
export const printFile = `${externalCache}/cache1-printfile.jpg`

/** What printers get of a result: of a strip the whole sheet, which lies beside the gallery. */
export async function findPrintSheet(path: string) {
  const sheet = path.replace('gallery', 'print-strips')
  return (await exists(sheet)) ? sheet : path
}

export async function preparePrint(path: string, copies: number, paperSizes: readonly string[]) {
  const now = readPreferences()
  if (!now.printerSelected?.length) return { ok: false as const, reason: 'No printer selected.' }
  const file = getNameFromPath(path)
  const wanted = now.printingSelectorQuenvarAutomaticPaperSelection
    ? getPaperSizeFromName(file)
    : now.printingSelectorQuenvarPaperSizes
  if (!wanted) return { ok: false as const, reason: `Paper size "${wanted}" is not supported or available.` }

  const made = await addPrintMarginsPaddings(await findPrintSheet(path), printFile)
  if (!made.ok) return made
  const length = (await list(externalCache))?.find((entry) => entry.path === printFile)?.size
  if (!length) return { ok: false as const, reason: 'Could not read image file.' }

  // The box expects this order.
  const request = {
    imageType: 'jpg',
    length,
    name: file.replace('.jpg', ''),
    printerName: now.printerSelected,
    pageSize: choosePageSize(wanted, paperSizes),
    copies,
    margins: '0',
    border: '0',
    isPrintable: true,
    showSlideshow: false,
    eventName: now.eventName || undefined,
    print: true,
    appVersion: `${deviceInfo.version} (${deviceInfo.buildNumber})`,
  }
  return { ok: true as const, request }
}
