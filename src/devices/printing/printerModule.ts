// The Wi-Fi module of a photo printer: it prints each file that it finds in the folder of a paper.
import { date } from '../../core/clock.ts'
import { debugLog } from '../../core/log/debugLog.ts'
import { getNameFromPath } from '../../core/media/fileTypes.ts'
import { getPaperSizeFromName } from '../../core/media/mediaNames.ts'
import type { PaperSizeName } from '../../core/media/paperSizes.ts'
import { PRINT_WCM_REMOTE_PATH, PRINT_WCM_USER } from '../../core/printers.ts'
import { PRINTER_MODULES } from '../../core/storageKeys.ts'
import { readJson, writeJson } from '../../core/store.ts'
import { config } from '../../platform/config.ts'
import {
  type PrinterModule,
  type PrinterModuleAnswer,
  sftpCheckConnection,
  sftpUpload,
} from '../../platform/devices/printing.ts'
import { exists } from '../../platform/files.ts'

/** So long it may keep silent. */
const PATIENCE = 10_000

const folders: Record<PaperSizeName, string> = {
  '4x6': 's4x6',
  '6x4': 's4x6',
  '4x6split': 's6x2_2',
  '6x4split': 's6x2_2',
  '5x35': 's5x7',
  '5x7': 's5x7',
  '6x6': 's6x6',
  '6x8': 's6x8',
  '2x2': 's2x2',
  '2x4': 's2x4',
  '4x2': 's2x4',
  '6x20': 's6x20',
  '6x24': 's6x24.4',
  '8x32': 's8x32',
}

/**
 * Prints a picture. Only `true` is a success: without a picture the answer is empty, without an address false, and else it
 * tells what went wrong.
 */
export async function uploadFileWCM(path: string, host: string): Promise<boolean | string> {
  if (!path || !host) return false
  if (!(await exists(path))) return ''
  const name = getNameFromPath(path)
  const extension = ['png', 'jpeg'].find((each) => name.toLowerCase().includes(each)) ?? 'jpg'
  const remotePath = `${PRINT_WCM_REMOTE_PATH}${folders[getPaperSizeFromName(name)]}/${getOwnTime()}.${extension}`
  const answer = await visit(host, (module) => sftpUpload(module, path, remotePath))
  return answer.ok || JSON.stringify(answer)
}

/** Whether a module answers at the address, and lets the booth in. */
export const checkSFTPHost = async (host: string) => !!host && (await visit(host, sftpCheckConnection)).ok

let last = 0
/** The time in milliseconds, but never the same twice: one print would replace the other. */
function getOwnTime() {
  last = Math.max(last + 1, date().getTime())
  return last
}

type Keys = Record<string, string | undefined>
const readKeys = () => readJson<Keys>(PRINTER_MODULES) ?? {}

/** After its first login a module is known, and no other device at its address gets the password. */
async function visit(host: string, action: (module: PrinterModule) => Promise<PrinterModuleAnswer>) {
  const port = Number(config.PRINT_WCM_PORT)
  const hostKey = readKeys()[host]
  const answer = await action({ host, port, username: PRINT_WCM_USER, patience: PATIENCE, hostKey })
  if (!answer.ok) debugLog(`Printer module: ${answer.reason}`)
  if (answer.ok && !hostKey) writeJson(PRINTER_MODULES, { ...readKeys(), [host]: answer.hostKey })
  return answer
}

/** Whoever enters the address anew may have another module there. */
export const forgetModule = (host: string) => writeJson(PRINTER_MODULES, { ...readKeys(), [host]: undefined })
