// What the runs of FFmpeg that make a film have in common. Each of them is a list of texts for `executeWithArguments`.
import type { Size } from '../core/media/boxes.ts'
import * as param from '../core/media/ffmpegArguments.ts'

/** Bits per second, or as FFprobe writes them. With 0 the encoder decides. */
export type Bitrate = number | string

/** `cfr` gives all pictures the same time, `quality` makes the encoder hold one quality. */
type Encoding = { cfr?: boolean; quality?: boolean }

export const createArgs = (
  inputs: readonly string[],
  filters: readonly string[],
  bitrate: Bitrate,
  output: string,
  encoding: Encoding = {},
) => [...addInputs(inputs), ...filters, ...manageQuality(bitrate, encoding), output]

/** The first input also stands for those that are empty, so that each keeps its number. */
export const addInputs = (inputs: readonly string[]) =>
  inputs.flatMap((input) => [param.PARAM_INPUT, input || (inputs[0] ?? '')])

export const manageQuality = (bitrate: Bitrate, { cfr = false, quality = false }: Encoding = {}) => [
  ...[param.PARAM_CODEC, param.CODEC],
  ...[param.PARAM_PIXEL_FORMAT, param.PIXEL_FORMAT],
  ...[param.PARAM_PRESET, param.SPEED],
  ...(quality ? [param.PARAM_QUALITY, param.QUALITY] : []),
  ...(bitrate === 0 ? [] : [param.PARAM_BITRATE, String(bitrate)]),
  ...[param.PARAM_FPS_MODE, cfr ? param.PREVENT_FPS_CFR : param.PREVENT_FPS_VFR],
  param.PARAM_OVERWRITE,
]

/** The size of a film for a template: the large ones are made for paper. */
export const getOutputResolution = ({ width, height }: Size): Size =>
  width > 2000 || height > 2000 ? { width: width / 2, height: height / 2 } : { width, height }

/** The end of a graph: fills the film's size with what is called [res], and cuts off what is too much. */
export function manageCrop(size: Size) {
  const { width, height } = getOutputResolution(size)
  const fill = `scale=${width}:${height}:force_original_aspect_ratio=increase, setsar=1:1`
  return `[res] ${fill}[res1]; [res1] crop=${width}:${height}`
}

/** A half goes up: 2.375 becomes 2.38. */
export const round2 = (number: number) => Math.round(number * 100) / 100
