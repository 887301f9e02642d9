// Printers that the device host reaches: the Wi-Fi module of a photo printer, whose password it knows, and the system's own.
import type { PrinterModule, PrinterModuleAnswer } from '../../../host/devices/printing.ts'
import type { SystemPrinter } from '../../../host/devices/systemPrinter.ts'
import type { Done } from '../files.ts'
import { ask, gone, host } from '../host.ts'

export type { PrinterModule, PrinterModuleAnswer, SystemPrinter }

/** Settles once the module has the whole file. */
export const sftpUpload = (module: PrinterModule, localPath: string, remotePath: string) =>
  ask<PrinterModuleAnswer>(() => host.printing.upload(module, localPath, remotePath), gone)

/** Whether the module lets the booth in. */
export const sftpCheckConnection = (module: PrinterModule) =>
  ask<PrinterModuleAnswer>(() => host.printing.checkConnection(module), gone, true)

/** Prints on the system's own printer, on a paper that it knows by this name. Settles once the system has taken the job. */
export const printOnSystem = (path: string, paper: string): Promise<Done> =>
  ask<Done>(() => host.systemPrinter.print(path, paper), gone)

/** How the system's own printer does, if there is one. */
export const findSystemPrinter = () => ask(() => host.systemPrinter.find(), undefined, true)

/** The same, once a printer that stood still was told to go on. */
export const resumeSystemPrinter = () => ask(() => host.systemPrinter.resume(), undefined, true)
