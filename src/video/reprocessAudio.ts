import { executeWithArguments, getVideoBitRatio, getVideoDuration } from '../core/media/ffmpeg.ts'
import { PARAM_DURATION } from '../core/media/ffmpegArguments.ts'
import { createArgs, manageAudio, playsAtOnce } from './arguments.ts'

/** Gives a finished film another sound. It stays as long as it was: a longer song is cut. Answers whether there is one. */
export async function reprocessAudio(film: string, song: string, output: string) {
  const [bitrate = 0, duration] = await Promise.all([getVideoBitRatio(film), getVideoDuration(film)])
  // FFmpeg would make an empty film of no length, and call that a success.
  if (!(Number(duration) > 0)) return false
  const list = createArgs([film, song], [...manageAudio(song), ...playsAtOnce], bitrate, output)
  return executeWithArguments(list.toSpliced(-2, 0, PARAM_DURATION, String(duration)))
}
