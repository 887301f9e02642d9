// What the runs of FFmpeg that make a film have in common. Each of them is a list of texts for `executeWithArguments`.
import type { Size } from '../core/media/boxes.ts'
import * as param from '../core/media/ffmpegArguments.ts'

/** Bits per second, or as FFprobe writes them. With 0 the encoder decides. */
export type Bitrate = number | string

/**
 * `cfr` gives all pictures the same time, and `mean` drops those that come sooner than the mean one. `quality` makes the
 * encoder hold one quality.
 */
type Encoding = { rate?: 'cfr' | 'mean'; quality?: boolean }

export const createArgs = (
  inputs: readonly string[],
  filters: readonly string[],
  bitrate: Bitrate,
  output: string,
  encoding: Encoding = {},
) => [...addInputs(inputs), ...filters, ...manageQuality(bitrate, encoding), output]

/** For a run that changes neither picture nor sound: to encode them again would take as long as any other. */
export const copyArgs = (input: string, output: string, options: readonly string[] = []) => [
  ...addInputs([input]),
  ...options,
  ...['-c', 'copy', param.PARAM_OVERWRITE, output],
]

/** The first input also stands for those that are empty, so that each keeps its number. */
export const addInputs = (inputs: readonly string[]) =>
  inputs.flatMap((input) => [param.PARAM_INPUT, input || (inputs[0] ?? '')])

/**
 * Cameras deliver their pictures irregularly. Each keeps its time, in parts of a second that all usual rates share: FFmpeg
 * itself would only know multiples of the mean.
 */
export const exactTimes = [param.PARAM_FPS_MODE, param.PREVENT_FPS_VFR, '-enc_time_base', '1/60000']

const times = {
  cfr: [param.PARAM_FPS_MODE, param.PREVENT_FPS_CFR],
  mean: [param.PARAM_FPS_MODE, param.PREVENT_FPS_VFR],
}

export const manageQuality = (bitrate: Bitrate, { rate, quality = false }: Encoding = {}) => [
  ...[param.PARAM_CODEC, param.CODEC],
  ...[param.PARAM_PIXEL_FORMAT, param.PIXEL_FORMAT],
  ...[param.PARAM_PRESET, param.SPEED],
  ...(quality ? [param.PARAM_QUALITY, param.QUALITY] : []),
  ...(bitrate === 0 ? [] : [param.PARAM_BITRATE, String(bitrate)]),
  ...(rate ? times[rate] : exactTimes),
  param.PARAM_OVERWRITE,
]

/** The film's sound comes from the second input; without one nothing changes. */
export const manageAudio = (music: string) => (music ? [param.PARAM_MAP, '0:v:0', param.PARAM_MAP, '1:a:0'] : [])

/** The index stands in front, so that the film plays while it still loads. */
export const playsAtOnce = ['-movflags', '+faststart']

/** The size of a film for a template: the large ones are made for paper. */
export const getOutputResolution = ({ width, height }: Size): Size =>
  width > 2000 || height > 2000 ? { width: width / 2, height: height / 2 } : { width, height }

/** How every film writes its colours, whoever filmed it: frames and effects come out so by themselves. */
export const COLORS = 'smpte170m'

/** Players guess something else of a large film that doesn't tell. */
export const tellColors = ['-colorspace', '-color_primaries', '-color_trc'].flatMap((option) => [option, COLORS])

/** The end of a graph: fills the film's size with what is called [res], and cuts off what is too much. */
export function manageCrop(size: Size) {
  const { width, height } = getOutputResolution(size)
  const fill = `scale=${width}:${height}:force_original_aspect_ratio=increase:out_color_matrix=${COLORS}, setsar=1:1`
  const told = `setparams=colorspace=${COLORS}:color_primaries=${COLORS}:color_trc=${COLORS}`
  return `[res] ${fill}[res1]; [res1] crop=${width}:${height}, ${told}`
}
