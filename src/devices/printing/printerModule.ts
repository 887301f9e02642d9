import { notBuilt } from '../../platform/notBuilt.ts'

/**
 * Prints a picture through a printer's Wi-Fi module. Only `true` is a success: without a picture the answer is empty, without
 * an address false, and else it tells what went wrong.
 */
export async function uploadFileWCM(_path: string, _host: string): Promise<boolean | string> {
  notBuilt('the printer module')
  return false
}

/** Whether a printer's module answers at the address, and lets the booth in. */
export async function checkSFTPHost(_host: string): Promise<boolean> {
  notBuilt('the printer module')
  return false
}

/** The module at the address may be another one from now on. */
export function forgetModule(_host: string) {}
