// Lists of arguments that bring a recording, or photos, into the time and the size of their film.
import { Stabilisation } from '../../core/enums.ts'
import type { Size } from '../../core/media/boxes.ts'
import * as param from '../../core/media/ffmpegArguments.ts'
import { addInputs, type Bitrate, createArgs, exactTimes, manageCrop } from '../arguments.ts'

const silence = [param.PARAM_F, param.PARAM_VIRTUAL_DEVICE, param.PARAM_INPUT, param.EMPTY_AUDIO]
const mute = [param.PARAM_FILTER_AUDIO, param.NO_VOLUME]

/** A recording without a sound track gets a silent one: most stages read both. */
export const addSilence = (input: string, output: string) => [
  ...addInputs([input]),
  ...silence,
  ...[param.PARAM_MAP, '0:v:0', param.PARAM_MAP, '1:a:0', param.PARAM_CODEC, 'copy', param.PARAM_CUT_AUDIO_END, output],
]

/** Without its last second. */
export const trimVideo = (input: string, output: string, duration: number, bitrate: Bitrate) => {
  const graph = `null [res]; [res]trim=0:${duration - 1},setpts=PTS-STARTPTS`
  // The shorter stream alone ends the sound a quarter of a second late.
  const end = [param.PARAM_CUT_AUDIO_END, param.PARAM_DURATION, `${duration - 1}`]
  return createArgs([input], [param.PARAM_FILTER, graph, ...end], bitrate, output)
}

const strongest = { shakiness: 10, smoothing: 15 }
const levels = new Map([
  [Stabilisation.LOW, { shakiness: 3, smoothing: 5 }],
  [Stabilisation.NORMAL, { shakiness: 6, smoothing: 10 }],
])

/** Writes down how the camera moved. */
export function createTRF(input: string, movements: string, level: Stabilisation) {
  const { shakiness } = levels.get(level) ?? strongest
  const filter = `vidstabdetect=shakiness=${shakiness}:accuracy=15:result=${movements}`
  const nothing = [param.PARAM_F, param.NULL, param.HYPHEN]
  return [...addInputs([input]), param.PARAM_VF, filter, param.PARAM_PRESET, param.SPEED, ...nothing]
}

export function stabilizeVideo(input: string, output: string, movements: string, level: Stabilisation) {
  const { smoothing } = levels.get(level) ?? strongest
  const filter = `vidstabtransform=smoothing=${smoothing}:interpol=no:input=${movements}`
  return [...addInputs([input]), param.PARAM_VF, filter, param.PARAM_PRESET, param.SPEED, ...exactTimes, output]
}

/** FFmpeg takes the silence for clips that have no sound of their own. `first` are filters that the clip needs itself. */
export const videoFilter = (
  input: string,
  output: string,
  bitrate: Bitrate,
  size: Size,
  first: string = param.NULL,
) => {
  const graph = `${first} [res]; ${manageCrop(size)}`
  return createArgs([input], [...silence, param.PARAM_FILTER, graph, param.PARAM_CUT_AUDIO_END], bitrate, output)
}

export const changeFpsFilter = (input: string, output: string, bitrate: Bitrate, fps: number) =>
  createArgs([input], ['-r', `${fps}`, ...mute], bitrate, output, { rate: 'cfr' })

/**
 * Forwards and back again, so many times. Between two times, the filters leave a picture almost no time: the mean makes up
 * for that. `first` are filters that the clip needs itself.
 */
export const boomerangFilter = (
  input: string,
  output: string,
  bitrate: Bitrate,
  repeats: number,
  size: Size,
  first: string = param.NULL,
) => {
  const graph = `${first} [ov]; [ov]split[split1][split2]; [split1]reverse[r]; [split2][r]concat,loop=${repeats - 1}:1250 [res]; `
  return createArgs([input], [param.PARAM_FILTER, graph + manageCrop(size), ...mute], bitrate, output, { rate: 'mean' })
}

/** The sound is silent, but must not outlast the picture, which would stand still until then. */
export const boomerangSpeedFilter = (input: string, output: string, speed: number, bitrate: Bitrate) => {
  const filters = [
    param.PARAM_FILTER_V,
    `setpts=${100 / speed / 100}*PTS`,
    param.PARAM_FILTER_AUDIO,
    changeTempo(speed),
  ]
  // Twice as many pictures a second would take twice as long from here on.
  return createArgs([input], filters, bitrate, output, { rate: 'mean' })
}

/** For sound. One filter changes it by no more than half, or a hundred times. */
export function changeTempo(speed: number): string {
  if (speed < 0.5) return `atempo=0.5,${changeTempo(speed * 2)}`
  if (speed > 100) return `atempo=100,${changeTempo(speed / 100)}`
  return `atempo=${speed}`
}

/** Pictures per second at which FFmpeg reads a photo. */
const PHOTO_RATE = 25

/** All photos after each other, three times. */
export function burstFilter(
  frames: readonly string[],
  output: string,
  frameDuration: number,
  bitrate: Bitrate,
  size: Size,
) {
  const loops = frames.map((_, frame) => `[${frame}:v]loop=${PHOTO_RATE * frameDuration}:1:0[out${frame}];`).join('')
  const row = frames.map((_, frame) => `[out${frame}]`).join('')
  const thrice = '[loop]split=3 [loop1][loop2][loop3]; [loop1][loop2][loop3]concat=n=3:v=1:a=0[res]; '
  const graph = `${loops} ${row}concat=n=${frames.length}:v=1[loop]; ${thrice}${manageCrop(size)}`
  return createArgs(frames, [param.PARAM_FILTER, graph], bitrate, output)
}
