// Lists of arguments for what is added to a film: its frame, the clips around it, its sound; and its thumbnail.
import type { Size } from '../../core/media/boxes.ts'
import { executeWithArguments } from '../../core/media/ffmpeg.ts'
import * as param from '../../core/media/ffmpegArguments.ts'
import { twoDigits } from '../../core/values/numbers.ts'
import {
  addInputs,
  type Bitrate,
  copyArgs,
  createArgs,
  getOutputResolution,
  manageAudio,
  playsAtOnce,
  tellColors,
} from '../arguments.ts'

/** A picture over the whole film; empty without one. */
export const overlayFilter = (input: string, output: string, bitrate: Bitrate, size: Size, picture: string) =>
  picture
    ? createArgs([input, picture], [param.PARAM_FILTER, `null ${overlay(size)}`], bitrate, output)
    : copyArgs(input, output)

function overlay(size: Size) {
  const { width, height } = getOutputResolution(size)
  const centre = '(main_w-overlay_w)/2:(main_h-overlay_h)/2'
  return `[f0]; [1:v]scale=${width}:${height}, setsar=1:1 [ovrl], [f0][ovrl]overlay=${centre}`
}

/** A clip before the film and one after it, both in its size already; empty without one. */
export function postProcessFilter(input: string, output: string, preRoll: string, postRoll: string, bitrate: Bitrate) {
  if (!preRoll && !postRoll) return copyArgs(input, output)
  const inputs = [preRoll && '[1:v:0][1:a:0]', '[0:v:0][0:a:0]', postRoll && '[2:v:0][2:a:0]'].filter((clip) => clip)
  const graph = `${inputs.join(' ')} concat=n=${inputs.length}:v=1:a=1 [v] [a]`
  const filters = [param.PARAM_FILTER, graph, param.PARAM_MAP, '[v]', param.PARAM_MAP, '[a]']
  // Of clips with different rates the encoder knows none. It would take a picture for a millionth of a second, and have no
  // bits for the first ones: the film would begin grey.
  const rate = ['-x264-params', 'fps=30']
  return createArgs([input, preRoll, postRoll], [...filters, ...rate], bitrate, output)
}

/** The beginning of a song, as long as the film. Without its cover, which some formats would take for a film. */
export const trimAudio = (music: string, output: string, duration: number | string) => [
  ...addInputs([music]),
  ...[param.PARAM_SEEKING_START, '00:00:00', param.PARAM_SEEKING_END, `${duration}`],
  ...[param.PARAM_PRESET, param.SPEED, '-vn', output],
]

/** Music takes the place of the film's own sound; empty without any. */
export const audioProcessFilter = (input: string, output: string, music: string, bitrate: Bitrate) =>
  createArgs([input, music], [...manageAudio(music), ...tellColors, ...playsAtOnce], bitrate, output)

/** A clip's own sound, with quiet music beneath it that begins so many milliseconds later. */
export const mixAudioFiles = (clip: string, music: string, output: string, delay = 0) => [
  ...addInputs([clip, music]),
  ...[param.PARAM_FILTER, `[1:a]adelay=${delay}:all=1,volume=0.2[a2];[0:a][a2]amix=inputs=2:duration=first`],
  ...[param.PARAM_F, 'mp3', '-c:a', 'libmp3lame', output],
]

/** A small picture from the middle of a film. */
export function createVideoThumbnail(film: string, thumbnail: string, duration: number, signal?: AbortSignal) {
  // Half of one second counts as one, where the film is over.
  const seconds = duration < 1.2 ? 0 : Math.min(59, Math.round(duration / 2))
  const picture = [param.PARAM_VIDEO_FILTER, 'scale=320:-1', param.PARAM_FRAMES, '1', thumbnail]
  return executeWithArguments(
    [param.PARAM_SEEKING_START, `00:00:${twoDigits(seconds)}`, ...addInputs([film]), ...picture],
    signal,
  )
}
