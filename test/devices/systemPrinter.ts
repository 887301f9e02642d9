// A photo printer of the system for tests: the real printing system, with a printer that keeps what it is sent.
import { execFile } from 'node:child_process'
import { once } from 'node:events'
import {
  chmodSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { promisify } from 'node:util'
import { mustRun, start, systemBus } from './systemBus.ts'

const run = promisify(execFile)

/** Its papers of 4 × 6 and 5 × 7 inches, in hundredths of a millimetre, and what it can print. */
const abilities = `
ATTR collection media-size-supported { MEMBER integer x-dimension 10160 MEMBER integer y-dimension 15240 },{ MEMBER integer x-dimension 12700 MEMBER integer y-dimension 17780 }
ATTR mimeMediaType document-format-supported image/jpeg,image/urf
ATTR keyword urf-supported V1.4,CP1,RS300,SRGB24,W8
`

const SYSTEM = '/usr/lib/cups'

/** Every program that this test starts prints here from now on. */
export async function plugInSystemPrinter() {
  const folder = mkdtempSync(join(tmpdir(), 'printer-'))
  // The printing system does parts of its work as another user.
  chmodSync(folder, 0o755)
  const make = (name: string) => {
    mkdirSync(join(folder, name))
    return join(folder, name)
  }
  const write = (name: string, text: string, mode?: number) => {
    writeFileSync(join(folder, name), text, { mode })
    return join(folder, name)
  }

  const socket = join(folder, 'socket')
  const forbidden = '<Limit Resume-Printer>\nRequire user somebody\n</Limit>\n'
  const policy = (name: string, more = '') => `<Policy ${name}>\n${more}<Limit All>\nAllow all\n</Limit>\n</Policy>\n`
  const rules = write('rules', `Listen ${socket}\n${policy('default')}${policy('strict', forbidden)}`)
  // The system's own parts. The one that sends prints fails first while there is no paper, as that of a photo printer does.
  const parts = make('ServerBin')
  for (const name of readdirSync(SYSTEM).filter((name) => name !== 'backend'))
    symlinkSync(join(SYSTEM, name), join(parts, name))
  make('ServerBin/backend')
  const empty = join(folder, 'empty')
  const fail = `if [ -e ${empty} ]; then echo "STATE: +media-empty-error\nERROR: Paper End" >&2; exit 4; fi`
  write('ServerBin/backend/ipp', `#!/bin/sh\n${fail}\nexec ${SYSTEM}/backend/ipp "$@"\n`, 0o755)
  const folders = ['ServerRoot', 'RequestRoot', 'TempDir', 'CacheDir', 'StateDir'].map((name) => [name, make(name)])
  const logs = ['ErrorLog', 'AccessLog', 'PageLog'].map((name) => [name, join(folder, name)])
  const places = [['ServerBin', parts], ...folders, ...logs].map((place) => `${place.join(' ')}\n`).join('')
  const system = start('cupsd', '-f', '-c', rules, '-s', write('places', places))

  await systemBus()
  const prints = make('prints')
  const keep = `#!/bin/sh\necho "$IPP_MEDIA_COL" > "$1.paper"\nmv "$1.paper" "$1" ${prints}\n`
  const printer = start(
    ...['ippeveprinter', '-v', '-n', 'localhost', '-r', 'off', '-a', write('abilities', abilities)],
    ...['-d', make('jobs'), '-c', write('keep', keep, 0o755), 'Photo'],
  )
  const port = await findPort(createInterface(printer.stderr))
  printer.stderr.resume()

  process.env.CUPS_SERVER = socket
  const add = ['-p', 'Photo', '-E', '-m', 'everywhere', '-v', `ipp://localhost:${port}/ipp/print`]
  while (!(await run('lpadmin', add).catch(() => system.exitCode !== null)));
  mustRun(system)

  return {
    /** What came out of it, with the sides of its paper. */
    prints: () =>
      readdirSync(prints)
        .filter((name) => !name.endsWith('.paper'))
        .map((name) => ({
          picture: readFileSync(join(prints, name)),
          paper: readFileSync(join(prints, `${name}.paper`), 'utf8').match(/(?<=[xy]-dimension=)\d+/g),
        })),

    /** The next print fails, and the printer stands still until somebody has it go on. */
    takePaperOut: () => writeFileSync(empty, ''),
    putPaperIn: () => rmSync(empty),
    /** Whether whoever started the booth may have it go on. */
    allowResuming: (may: boolean) =>
      run('lpadmin', ['-p', 'Photo', '-o', `printer-op-policy=${may ? 'default' : 'strict'}`]),
    /** Another user of this machine prints, and has the job wait until they release it. */
    holdForSomebody: () => run('lp', ['-U', 'somebody', '-d', 'Photo', '-H', 'hold', rules, '-o', 'raw']),
    listWaiting: async () => (await run('lpstat', ['-U', 'somebody', '-o', 'Photo'])).stdout,
    describe: async () => (await run('lpstat', ['-l', '-p', 'Photo'])).stdout,

    remove: () => run('lpadmin', ['-x', 'Photo']),

    /** Ends the printing system too. */
    async unplug() {
      for (const program of [system, printer]) {
        const ended = once(program, 'exit')
        program.kill('SIGKILL')
        await ended
      }
      await rm(folder, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}

async function findPort(lines: AsyncIterable<string>) {
  for await (const line of lines) {
    const [, port] = /Listening on port (\d+)/.exec(line) ?? []
    if (port) return port
  }
  return undefined
}
