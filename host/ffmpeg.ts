import { spawn } from 'node:child_process'
import { join } from 'node:path'
import type { Paths } from './paths.ts'

export type RunResult =
  { ok: true; output: string } | { ok: false; cancelled: boolean; started: boolean; reason: string }

export const createFFmpeg = (paths: Paths, left: AbortSignal) => {
  const running = new Set<AbortController>()

  const run = (program: 'ffmpeg' | 'ffprobe', args: string[]) =>
    new Promise<RunResult>((resolve) => {
      const end = new AbortController()
      running.add(end)
      const signal = AbortSignal.any([left, end.signal])
      let output = ''
      let errors = ''
      const child = spawn(program, args.map(toRealPath), {
        cwd: join(paths.data, 'files'),
        // With an open pipe it would wait for ever at a question.
        stdio: ['ignore', 'pipe', 'pipe'],
        signal,
        killSignal: 'SIGKILL',
      })
      child.stdout.on('data', (text) => (output += text))
      child.stderr.on('data', (text) => (errors = (errors + text).slice(-4000)))
      child.on('error', (error) => {
        if (!signal.aborted) resolve({ ok: false, cancelled: false, started: false, reason: error.message })
      })
      // Not 'exit': its last lines may still be on their way then.
      child.on('close', (code) => {
        running.delete(end)
        if (code === 0) resolve({ ok: true, output })
        else resolve({ ok: false, cancelled: signal.aborted, started: true, reason: errors.trim() })
      })
    })

  return {
    run: (args: string[]) => run('ffmpeg', ['-nostdin', ...args]),
    /** Everything that FFprobe knows about a file, as JSON. */
    probe: (path: string) =>
      run('ffprobe', ['-v', 'error', '-print_format', 'json', '-show_format', '-show_streams', '-i', path]),
    cancelAll: () => {
      for (const end of running) end.abort()
    },
  }
}

/** The programs run in the folder of files, so that no character of the data folder's own path needs escaping. */
const toRealPath = (arg: string) =>
  arg.replace(/(?:file:\/\/)?\/kalvion\/(files|cache|album|assets)(?=\/)/g, (_, name) =>
    name === 'files' ? '.' : `../${name}`,
  )
