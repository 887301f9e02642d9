// Makes films and does nothing else, which measures what the booth adds to FFmpeg's own time.
import { KalvionSessionType } from '../../../src/core/enums.ts'
import { executeWithArguments } from '../../../src/core/media/ffmpeg.ts'
import type { TemplateLayout } from '../../../src/core/records.ts'
import { openStore } from '../../../src/core/store.ts'
import { externalCache } from '../../../src/platform/files.ts'
import { connect } from '../../../src/platform/host.ts'
import { ProcessingRun } from '../../../src/processing/ProcessingRun.ts'
import { listRuns, runAgain, time } from './ffmpegRuns.ts'

declare global {
  /** Milliseconds for a film of ten seconds, for FFmpeg's runs alone, and for a single run that would do the same. */
  function makeFilm(): Promise<{ film: number; runs: number; single: number }>
}

const lists = listRuns()
connect()
await openStore()
const recording = `${externalCache}/recording.mp4`
const source = ['-f', 'lavfi', '-i', 'testsrc2=s=1920x1080:r=30:d=10', '-f', 'lavfi', '-i', 'sine=d=10']
await executeWithArguments([...source, '-preset', 'ultrafast', '-pix_fmt', 'yuv420p', recording])

const template = { width: 1080, height: 1920 } as TemplateLayout
const { video: sessionType } = KalvionSessionType

globalThis.makeFilm = async () => {
  lists.length = 0
  const run = new ProcessingRun({ sessionType, template, originalVideo: { path: recording } })
  const film = await time(() => run.start())
  if (run.getState().stage !== 'finished') throw new Error('There is no film')
  const made = [...lists]
  const runs = await time(() => runAgain(made))
  const fill = 'scale=1080:1920:force_original_aspect_ratio=increase,crop=1080:1920,setsar=1'
  const single = await time(() =>
    runAgain([['-i', recording, '-vf', fill, '-preset', 'ultrafast', `${externalCache}/1.mp4`]]),
  )
  return { film, runs, single }
}
