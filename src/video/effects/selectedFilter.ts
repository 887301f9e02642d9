// Each effect is a run of FFmpeg of its own, which makes a new film of the last one.
import { KalvionSessionType } from '../../core/enums.ts'
import { getVideoDuration, getVideoResolution, hasAlpha } from '../../core/media/ffmpeg.ts'
import * as param from '../../core/media/ffmpegArguments.ts'
import { isOverlay, VideoEffect } from '../../core/media/videoEffects.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { type Bitrate, createArgs, getOutputResolution } from '../arguments.ts'
import { transparentOverlay } from './graphs/colors.ts'
import { type Film, manageVideoEffects } from './manageVideoEffects.ts'
import { getEffectFile } from './overlayClip.ts'

export type EffectRun = Film & {
  input: string
  output: string
  /** The clip that gives the new film its sound and length. A burst has none. */
  reference: string
  sessionType: KalvionSessionType
  entry: VideoEffectEntry
  bitrate: Bitrate
  previewEffect?: boolean
  /** As they were for the film's guests. */
  preferences?: Readonly<Preferences>
}

/** The arguments of an effect's run. It leaves the picture as it is when something is missing. */
export async function selectedFilter(run: EffectRun): Promise<string[]> {
  const film = { ...run, size: getOutputResolution(run.size) }
  const { effect } = run.entry
  if (isOverlay(effect)) return (await layOver(film)) ?? change(film, '')
  const duration = effect === VideoEffect.BOUNCE1 ? await getLength(film) : undefined
  return change(film, manageVideoEffects(run.entry, film, duration))
}

/** Asking takes a while, so only those ask who need it. */
const getLength = async ({ reference, expectedDuration }: EffectRun) =>
  (reference && (await getVideoDuration(reference))) || expectedDuration

/** For other sessions' films FFmpeg itself chooses the sound. */
const isVideo = ({ sessionType }: EffectRun) => sessionType === KalvionSessionType.video
const sound = [param.PARAM_MAP, '2:a:0']

function change(run: EffectRun, graph: string) {
  const { input, output, reference, bitrate } = run
  const text = [getStart(run), graph, isVideo(run) && '[v]'].filter(Boolean).join(' ')
  const maps = isVideo(run) ? [param.PARAM_MAP, '[v]', ...sound] : []
  return createArgs([input, input, reference], [param.PARAM_FILTER, text, ...maps], bitrate, output, { quality: true })
}

/** Some graphs count pictures. With another rate, the film would last longer than its sound. */
export function getStart({ entry, exportFps }: Pick<EffectRun, 'entry' | 'exportFps'>) {
  const zooms: string[] = [VideoEffect.BOUNCE, VideoEffect.BOUNCE2, VideoEffect.ZOOM_IN]
  if (zooms.includes(entry.effect)) return 'fps=25'
  return entry.effect === VideoEffect.SNAPSHOT ? `fps=${exportFps}` : param.NULL
}

/**
 * Nothing without a film to lay over this one. One that can't be read would cost the guest theirs. It begins again and again
 * until the one below is over, which would end with it.
 */
async function layOver(run: EffectRun) {
  const { input, output, reference, sessionType, entry, bitrate } = run
  const overlay = getEffectFile(entry.effect, sessionType, run.previewEffect, run.preferences)
  if (!overlay) return undefined
  const [size, isTransparent, duration] = await Promise.all([
    getVideoResolution(overlay),
    hasAlpha(overlay),
    getLength(run),
  ])
  if (!size) return undefined
  const isReady = entry.effect === VideoEffect.OVERLAY_ALPHA && isTransparent
  const graph = isReady ? transparentOverlay(run.size) : manageVideoEffects(entry, run, duration)
  const filters = [
    ...[param.PARAM_LOOP, param.VAR_INDEFINITE, param.PARAM_INPUT, overlay],
    ...[param.PARAM_FILTER, graph, ...(isVideo(run) ? sound : []), param.PARAM_DURATION, String(duration)],
  ]
  return createArgs([input, input, reference], filters, bitrate, output, { quality: true })
}
