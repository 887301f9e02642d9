// The printer of this machine, which its printing system keeps with a queue. One that fails stands still until somebody
// has it go on.
import { execFile } from 'node:child_process'
import { userInfo } from 'node:os'
import { setTimeout as wait } from 'node:timers/promises'
import { promisify } from 'node:util'
import type { Paths } from '../paths.ts'
import { inEnglish, runProgram } from '../runProgram.ts'

export type SystemPrinter = {
  name: string
  state: 'idle' | 'printing' | 'stopped'
  /** In the words of the printing system: the state and when it began. */
  since: string
  /** It has stopped, and the booth may not have it go on. */
  isLocked: boolean
  /** What is wrong, in keywords such as "media-empty-error", and in the printer's own words. */
  reasons: string[]
  message: string
}

/** So long guests wait to learn whether a printer goes on, in looks of half a second. */
const LOOKS = 20
/** Prints that have waited for longer belong to another party. */
const ONE_EVENING = 12 * 60 * 60_000

// Both outlast the page, as the queue does.
/** The stop that the booth could not end. */
let lockedStop = ''
/** The picture of each job. */
const pictures = new Map<string, string>()

export const createSystemPrinter = (paths: Paths, left: AbortSignal) => {
  // Not everybody's path leads to `cupsenable`.
  const options = () => ({ signal: left, env: { ...inEnglish(), PATH: `${process.env.PATH}:/usr/sbin` } })
  const run = (program: string, ...args: string[]) => runProgram(program, args, options())

  /** The system's usual printer, or else the first that it sees. */
  async function find(): Promise<SystemPrinter | undefined> {
    const [usual = '', first] = (await run('lpstat', '-d', '-e'))?.split('\n') ?? []
    const name = usual.split(': ')[1] ?? first
    const [since, message = '', ...lines] = (name && (await run('lpstat', '-l', '-p', name))?.split('\n\t')) || []
    if (!name || !since) return undefined
    return {
      name,
      state: since.includes(' disabled since ') ? 'stopped' : since.includes(' is idle.') ? 'idle' : 'printing',
      since,
      isLocked: since === lockedStop,
      reasons:
        lines
          .find((line) => line.startsWith('Alerts: '))
          ?.split(' ')
          .slice(1) ?? [],
      // Without one, the form comes first.
      message: message.startsWith('Form mounted:') ? '' : message,
    }
  }

  /** The jobs that wait, without this user's that nobody expects any more. Other people's are theirs to cancel. */
  async function listWaiting(name: string) {
    const waiting: string[] = []
    for (const line of (await run('lpstat', '-o', name))?.split('\n') ?? []) {
      // Whose it is, its size, and since when it waits.
      const [, job = '', number = '', owner, since = ''] = /^(\S+-(\d+)) +(.*?) +\d+ +(\D.*)$/.exec(line) ?? []
      const isForgotten = owner === userInfo().username && Date.now() - Date.parse(since) > ONE_EVENING
      // By its number: another printer may be called like the job, "Photo-2".
      if (isForgotten) await run('cancel', number)
      else waiting.push(job)
    }
    return waiting
  }

  /** Has a printer go on. How it does then is known once what had waited is printed, or has failed again. */
  async function resume({ name, since }: SystemPrinter) {
    if ((await run('cupsenable', name)) === undefined) lockedStop = since
    let printer = await find()
    for (let look = 0; look < LOOKS && printer?.state === 'printing'; look++) {
      await wait(500, undefined, { signal: left })
      printer = await find()
    }
    return printer
  }

  return {
    find,

    /** The same, once a printer that stood still was told to go on. */
    async resume() {
      const printer = await find()
      if (printer?.state !== 'stopped') return printer
      await listWaiting(printer.name)
      return resume(printer)
    },

    /** Settles once the system has taken the job. */
    print: (path: string, paper: string) =>
      paths.attempt(async () => {
        const file = await paths.resolve(path)
        let printer = await find()
        if (printer?.state === 'stopped' && !printer.isLocked) {
          const waiting = await listWaiting(printer.name)
          printer = await resume(printer)
          // Guests whose print didn't come have tapped again.
          if (printer?.state !== 'stopped' && waiting.some((job) => pictures.get(job) === file)) return
        }
        if (!printer) throw new Error('the system has no printer')
        // The system would take the job, and print it when nobody waits for it any more.
        if (printer.state === 'stopped') throw new Error(`the printer has stopped: ${printer.message}`)

        const job = ['-d', printer.name, '-o', `media=${paper}`, '--', file]
        const limits = { timeout: 10_000, killSignal: 'SIGKILL' } as const
        const { stdout } = await promisify(execFile)('lp', job, { ...options(), ...limits })
        const [, id] = /^request id is (\S+)/.exec(stdout) ?? []
        if (id) pictures.set(id, file)
      }),
  }
}
