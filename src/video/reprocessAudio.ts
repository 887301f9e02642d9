import { executeWithArguments, getVideoBitRatio, getVideoDuration } from '../core/media/ffmpeg.ts'
import { PARAM_DURATION } from '../core/media/ffmpegArguments.ts'
import { createArgs, manageAudio, playsAtOnce } from './arguments.ts'

/** What must be known of a film before it gets another sound. */
export async function readFacts(film = '') {
  const [bitrate = 0, duration] = film ? await Promise.all([getVideoBitRatio(film), getVideoDuration(film)]) : []
  return { bitrate, duration: Number(duration) || 0 }
}

/** Gives a finished film another sound. It stays as long as it was: a longer song is cut. Answers whether there is one. */
export async function reprocessAudio(
  film: string,
  song: string,
  output: string,
  { bitrate, duration }: Awaited<ReturnType<typeof readFacts>>,
) {
  // FFmpeg would make an empty film of no length, and call that a success.
  if (duration <= 0) return false
  const list = createArgs([film, song], [...manageAudio(song), ...playsAtOnce], bitrate, output)
  return executeWithArguments(list.toSpliced(-2, 0, PARAM_DURATION, String(duration)))
}
