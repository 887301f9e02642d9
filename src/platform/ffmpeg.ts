import type { RunResult } from '../../host/ffmpeg.ts'
import { ask, host } from './host.ts'

const unreachable: RunResult = { ok: false, cancelled: false, started: false, reason: 'the device host is gone' }

/** Runs FFmpeg with these arguments, one text each. Paths of the booth may stand anywhere in them. */
export const runFFmpeg = (args: string[]): Promise<RunResult> => ask(() => host.ffmpeg.run(args), unreachable)

/** `output` is FFprobe's JSON report of a file's format and streams. */
export const probe = (path: string): Promise<RunResult> => ask(() => host.ffmpeg.probe(path), unreachable)

/** Ends every run. */
export const cancelFFmpeg = () => ask(() => host.ffmpeg.cancelAll(), undefined)
