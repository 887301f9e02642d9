import { isImage } from '../../core/media/fileTypes.ts'
import { readPreferences } from '../../core/preferences.ts'
import { PrinterConnectionType } from '../../core/printers.ts'
import { updateStats } from '../../statistics/statistics.ts'
import { ManageQuenvar } from './ManageQuenvar.ts'
import { uploadFileWCM } from './printerModule.ts'

/** Prints one picture after the other, until one fails. Answers whether all are with the printer. */
export async function printPictures(paths: readonly string[], copies: number) {
  const print = choosePrinter()
  for (const path of paths) {
    if (!(await print?.(path, copies))) return false
    updateStats(path, 'printed')
  }
  return true
}

function choosePrinter() {
  const now = readPreferences()
  if (now.printingSelectorQuenvar && now.printerSelected)
    return async (path: string, copies: number) => (await ManageQuenvar.shared.print(path, copies)).ok
  if (now.printingSelectorPrint && now.printingSelectorPrintConnectionType === PrinterConnectionType.WCM)
    return (path: string, copies: number) => printCopies(path, copies, now.printingWCMHost)
  return undefined
}

/** The module prints each file once. After one that it refuses the others are still tried, but guests wait for silence once. */
async function printCopies(path: string, copies: number, host: string) {
  let printed = 0
  for (let copy = 0; copy < copies; copy++) {
    const answer = await uploadFileWCM(path, host)
    if (answer === true) printed++
    else if (answer && JSON.parse(answer).silent) return false
  }
  return printed === copies
}

/** Prints one copy of a finished result, where the operator wants that. Nobody waits for it. */
export function printByItself(path: string) {
  const now = readPreferences()
  // Videos have nothing to print, unless a still photo belongs to them.
  if (!isImage(path)) return
  if (now.printingSelectorQuenvarAutoPrint && now.quenvarBoxConnected) ManageQuenvar.shared.print(path, 1)
  else if (now.printingSelectorPrintAutoPrint && now.printingSelectorPrintConnectionType === PrinterConnectionType.WCM)
    uploadFileWCM(path, now.printingWCMHost)
}
