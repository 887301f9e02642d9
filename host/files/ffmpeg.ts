import { spawn } from 'node:child_process'
import { writeFile } from 'node:fs/promises'
import { constants, setPriority } from 'node:os'
import { relative } from 'node:path'
import type { Paths } from '../paths.ts'
import { keepInside } from './ffmpegFiles.ts'

/** `output` is what the program wrote for its caller; `reason` what it complained about. */
export type RunResult =
  { ok: true; output: string } | { ok: false; cancelled: boolean; started: boolean; reason: string }

export const createFFmpeg = (paths: Paths, left: AbortSignal) => {
  const workFolder = paths.folder('files')
  /** What runs, under the page's numbers. */
  const runs = new Map<number, AbortController>()

  /**
   * The page's paths may stand anywhere in an argument, in a filter graph too. They become relative ones, so that no
   * character of this machine's own folders needs a graph's escaping.
   */
  const toRealPaths = (arg: string) =>
    arg.replace(
      /\/kalvion\/(files|cache|album|assets)(?=\/)/g,
      (_, name) => relative(workFolder, paths.folder(name)) || '.',
    )

  async function run(
    program: 'ffmpeg' | 'ffprobe',
    args: string[],
    cancelled?: AbortSignal,
    priority = constants.priority.PRIORITY_BELOW_NORMAL,
  ): Promise<RunResult> {
    const signal = cancelled ? AbortSignal.any([left, cancelled]) : left
    try {
      const options = { cwd: workFolder, signal, killSignal: 'SIGKILL' } as const
      // Neither asks questions then: with an open pipe it would wait for an answer for ever.
      const child = spawn(program, keepInside(args).map(toRealPaths), { ...options, stdio: ['ignore', 'pipe', 'pipe'] })
      if (child.pid) {
        // Guests keep tapping while it works.
        setPriority(child.pid, priority)
        // To play a film backwards it holds all of its pictures. When the memory is full it ends, and not the page.
        writeFile(`/proc/${child.pid}/oom_score_adj`, '1000').catch(() => {})
      }
      let output = ''
      let complaints = ''
      child.stdout.on('data', (text) => (output += text))
      child.stderr.on('data', (text) => (complaints = (complaints + text).slice(-4000)))
      const code = await new Promise((resolve, reject) => {
        child.on('error', (error) => error.name === 'AbortError' || reject(error))
        // Not 'exit': its last lines may still be on their way then.
        child.on('close', resolve)
      })
      if (code === 0) return { ok: true, output }
      return { ok: false, cancelled: signal.aborted, started: true, reason: complaints.trim() }
    } catch (error) {
      return { ok: false, cancelled: false, started: false, reason: paths.reasonOf(error) }
    }
  }

  return {
    /** Nobody waits for a run that is `patient`: all others go before it. */
    run: (args: string[], number: number, patient = false) => {
      const cancel = new AbortController()
      runs.set(number, cancel)
      const priority = patient ? constants.priority.PRIORITY_LOW : undefined
      return run('ffmpeg', ['-nostdin', ...args], cancel.signal, priority).finally(() => runs.delete(number))
    },

    /** Everything that FFprobe knows about a file, as JSON. */
    probe: (path: string) =>
      run('ffprobe', ['-v', 'error', '-print_format', 'json', '-show_format', '-show_streams', '-i', path]),

    cancel: (number: number) => runs.get(number)?.abort(),

    cancelAll: () => {
      for (const run of runs.values()) run.abort()
    },
  }
}
