import type { RunResult } from '../../host/files/ffmpeg.ts'
import { ask, host } from './host.ts'

const unreachable: RunResult = { ok: false, cancelled: false, started: false, reason: 'the device host is gone' }

let runs = 0

/**
 * Runs FFmpeg with these arguments, one text each. Paths of the booth may stand anywhere in them. Nobody waits for a run
 * that is `patient`: all others go before it.
 */
export async function runFFmpeg(args: string[], signal?: AbortSignal, patient = false): Promise<RunResult> {
  if (signal?.aborted) return { ok: false, cancelled: true, started: false, reason: 'cancelled before it began' }
  const number = ++runs
  const cancel = () => void ask(() => host.ffmpeg.cancel(number), undefined)
  signal?.addEventListener('abort', cancel)
  const result = await ask(() => host.ffmpeg.run(args, number, patient), unreachable)
  signal?.removeEventListener('abort', cancel)
  return result
}

/** `output` is FFprobe's JSON report of a file's format and streams. */
export const probe = (path: string): Promise<RunResult> => ask(() => host.ffmpeg.probe(path), unreachable)

/** Ends every run. */
export const cancelFFmpeg = () => ask(() => host.ffmpeg.cancelAll(), undefined)
