// The Wi-Fi module of a photo printer, which prints each file that it is sent.
import { createConnection } from 'node:net'
import SftpClient from 'ssh2-sftp-client'
import type { Paths } from '../paths.ts'
import type { Failure } from '../results.ts'
import type { Settings } from '../settings.ts'

export type PrinterModule = {
  host: string
  port: number
  username: string
  /** How many milliseconds it may keep silent. */
  patience: number
  /** What it is known by since its first login. Another device there doesn't get the password. */
  hostKey?: string
}

export type PrinterModuleAnswer = { ok: true; hostKey: string } | Failure

export const createPrinting = (paths: Paths, { PRINT_WCM_PW: password }: Settings, left: AbortSignal) => {
  async function visit(module: PrinterModule, use?: (client: SftpClient) => Promise<unknown>) {
    let hostKey = ''
    let isLate = false
    const hostVerifier = (key: string) => {
      hostKey = key
      return !module.hostKey || key === module.hostKey
    }
    const done = await paths.attempt(async () => {
      const { host, port, username, patience } = module
      const sock = createConnection({ host, port, noDelay: true, signal: left })
      sock.setTimeout(patience, () => {
        isLate = true
        sock.destroy(new Error('the printer module took too long'))
      })
      // Without its own reports, which go to the console.
      const client = new SftpClient('printer module', {})
      try {
        await client.connect({ sock, username, password, hostHash: 'sha256', hostVerifier })
        await use?.(client)
      } finally {
        sock.destroy()
      }
    })
    return done.ok ? { ...done, hostKey } : { ...done, silent: isLate || !hostKey }
  }

  return {
    /** Settles once the module has the whole file. */
    upload: (module: PrinterModule, localPath: string, remotePath: string): Promise<PrinterModuleAnswer> =>
      // One piece after the other, as simple devices like it. The client's `put` calls a refused piece a success.
      visit(module, async (client) => client.fastPut(await paths.resolve(localPath), remotePath, { concurrency: 1 })),

    /** Whether it lets the booth in. */
    checkConnection: (module: PrinterModule): Promise<PrinterModuleAnswer> => visit(module),
  }
}
