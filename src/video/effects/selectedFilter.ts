// The lists of arguments that stamp a film and give it one effect.
import type { Size } from '../../core/boxes.ts'
import { KalvionSessionType } from '../../core/enums.ts'
import { getVideoDuration } from '../../core/media/ffmpeg.ts'
import * as param from '../../core/media/ffmpegArguments.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { deviceInfo } from '../../platform/device.ts'
import { addInputs, type Bitrate, createArgs, getOutputResolution, manageQuality } from '../arguments.ts'
import { manageVideoEffects } from './manageVideoEffects.ts'
import { getEffectFile } from './overlayClip.ts'

const { BOUNCE, BOUNCE1, BOUNCE2, OVERLAY_ALPHA, OVERLAY_BLACK, OVERLAY_COLOR, ZOOM_IN } = VideoEffect

/** Writes into the film what it was made on. */
export function metaDataFilter(input: string, output: string, bitrate: Bitrate) {
  const { release, brand, name, version, buildNumber } = deviceInfo
  const system = `Platform: linux, System version: ${release}, Brand: ${brand}`
  const text = `description=${system}, DeviceName: ${name}, Build version: ${version} (${buildNumber})`
  return createArgs([input], [param.PARAM_METADATA, text], bitrate, output)
}

export type EffectRun = {
  input: string
  output: string
  /** A clip that is as long as the result will be, and has its sound. */
  reference: string
  sessionType: KalvionSessionType
  entry: VideoEffectEntry
  bitrate: Bitrate
  size: Size
  exportFps: number
  /** Seconds. */
  expectedDuration: number
  previewEffect?: boolean
}

/** They put another clip over the film. */
const overlays: readonly string[] = [OVERLAY_ALPHA, OVERLAY_BLACK, OVERLAY_COLOR]
/** Their zoom always gives 25 pictures a second. A film with more would run late behind its sound. */
const slowZooms: readonly string[] = [BOUNCE, BOUNCE2, ZOOM_IN]

export async function selectedFilter(run: EffectRun): Promise<string[]> {
  const { input, output, reference, sessionType, entry, bitrate, exportFps, expectedDuration: duration } = run
  const { effect } = entry
  const isOverlay = overlays.includes(effect)
  const measure = async (clip: string) => (await getVideoDuration(clip)) ?? duration
  const length = isOverlay || effect === BOUNCE1 ? await measure(reference) : duration
  const graph = manageVideoEffects(entry, { size: getOutputResolution(run.size), duration, exportFps, length })
  const clip = isOverlay && getEffectFile(effect, sessionType, run.previewEffect)
  const inputs = [input, input, reference]
  if (clip) {
    const overlay = [param.PARAM_FILTER, graph, param.PARAM_DURATION, `${length}`]
    const isLong = sessionType === KalvionSessionType.animatedVideoGif || Number(await measure(clip)) >= Number(length)
    return [
      ...(isLong ? addInputs([...inputs, clip]) : loopInputs([...inputs, clip])),
      ...overlay,
      ...manageQuality(bitrate, { quality: true }),
      output,
    ]
  }
  const isVideo = sessionType === KalvionSessionType.video
  const lead = slowZooms.includes(effect) ? 'fps=25' : param.NULL
  const filters = [param.PARAM_FILTER, `${lead} ${isOverlay ? '' : graph} ${isVideo ? '[v]' : ''}`]
  const streams = isVideo ? [param.PARAM_MAP, '[v]', param.PARAM_MAP, '2:a:0'] : []
  return createArgs(inputs, [...filters, ...streams], bitrate, output, { quality: true })
}

/** A short overlay plays again and again, and so does all that lies beneath it; the duration ends the run. */
const loopInputs = (inputs: readonly string[]) =>
  inputs.flatMap((input, slot) => [
    ...[param.PARAM_LOOP, slot === 2 ? param.VAR_COPY : param.VAR_INDEFINITE],
    ...addInputs([input]),
  ])
