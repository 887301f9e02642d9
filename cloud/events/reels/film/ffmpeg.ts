import { execFile } from 'node:child_process'
import { constants, setPriority } from 'node:os'
import { promisify } from 'node:util'
import { looks } from '../looks.ts'
import { provideFonts } from './fonts.ts'

const run = promisify(execFile)

/** Ends a run that hangs. The longest scene takes some seconds. */
const LIMIT = 10 * 60_000

/** Runs FFmpeg, in a folder, and answers what it writes to "-". */
export type FFmpeg = (args: readonly string[], folder: string) => Promise<Buffer>

/**
 * One run at a time: each can take a gigabyte. All of them end with the signal. The booth's own work goes before them.
 */
export function openFFmpeg(fontFolder: string, ended: AbortSignal): FFmpeg {
  let last: Promise<unknown> = Promise.resolve()
  let fonts: Promise<string> | undefined

  async function start(args: readonly string[], cwd: string) {
    fonts ??= provideFonts(
      fontFolder,
      looks.map(({ words }) => words),
    )
    const running = run('ffmpeg', ['-nostdin', '-y', '-v', 'error', ...args], {
      cwd,
      env: { ...process.env, FONTCONFIG_FILE: await fonts },
      signal: ended,
      timeout: LIMIT,
      killSignal: 'SIGKILL',
      encoding: 'buffer',
      maxBuffer: 100_000_000,
    })
    if (running.child.pid) setPriority(running.child.pid, constants.priority.PRIORITY_LOW)
    return (await running).stdout
  }

  return (args, folder) => {
    const result = last.then(() => start(args, folder))
    last = result.catch(() => {})
    return result
  }
}
