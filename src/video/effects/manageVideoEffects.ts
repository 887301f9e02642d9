// Which graph an effect has, and what a stored entry gives it.
import type { Size } from '../../core/media/boxes.ts'
import { MONOCHROME_COLOR, VideoEffect } from '../../core/media/videoEffects.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { readHex } from '../../core/values/colors.ts'
import { round2 } from '../../core/values/numbers.ts'
import * as bounces from './graphs/bounces.ts'
import * as collages from './graphs/collages.ts'
import * as colors from './graphs/colors.ts'
import type { EffectValues } from './graphs/parts.ts'
import * as stills from './graphs/stills.ts'
import * as tubes from './graphs/tubes.ts'

const blackOverlay = (values: EffectValues) => colors.animatedOverlay({ ...values, color: '#000000' })

const graphs = new Map<string, (values: EffectValues) => string>([
  [VideoEffect.BLACK_AND_WHITE_H, colors.blackAndWhiteH],
  [VideoEffect.BLACK_AND_WHITE_V, colors.blackAndWhiteV],
  [VideoEffect.BLACK_FADE, stills.blackFade],
  [VideoEffect.BEAUTIFIER, colors.beautifier],
  [VideoEffect.BOUNCE, bounces.bounce],
  [VideoEffect.BOUNCE1, (values) => bounces.bounce1(values)],
  [VideoEffect.BOUNCE2, bounces.bounce2],
  [VideoEffect.BOUNCE3, bounces.bounce3],
  [VideoEffect.HYPER_ZOOM, bounces.hyperZoom],
  [VideoEffect.COLLAGE, collages.collage],
  [VideoEffect.COLLAGE_1X3, collages.collage1x3],
  [VideoEffect.COLLAGE_2X2, collages.collage2x2],
  [VideoEffect.COLLAGE_3X3, collages.collage3x3],
  [VideoEffect.COLLAGE_5X5, collages.collage5x5],
  [VideoEffect.COLLAGE_THREE, collages.collageThree],
  [VideoEffect.COLLAGE_FOUR_ROTATING, collages.collageFourRotating],
  [VideoEffect.CRT1, tubes.crt1],
  [VideoEffect.CRT2, tubes.crt2],
  [VideoEffect.CRT3, tubes.crt3],
  [VideoEffect.CRT_BASE, tubes.crtBase],
  [VideoEffect.MONOCHROME, colors.monochrome],
  [VideoEffect.SNAPSHOT, stills.snapshot],
  [VideoEffect.ZOOM_IN, bounces.zoomIn],
  [VideoEffect.OVERLAY_ALPHA, blackOverlay],
  [VideoEffect.OVERLAY_BLACK, blackOverlay],
  [VideoEffect.OVERLAY_COLOR, colors.animatedOverlay],
])

export type Film = {
  size: Size
  exportFps: number
  /** Seconds that the film should last. The effects' times are fractions of them. */
  expectedDuration: number
}

/** An effect's graph; empty when it has none. Entries come from outside, so no text of theirs gets into it unread. */
export function manageVideoEffects(
  entry: VideoEffectEntry,
  film: Film,
  duration: number | string = film.expectedDuration,
) {
  const seconds = (fraction: number) => round2(film.expectedDuration * Math.min(Math.max(fraction, 0), 1)) || 0
  const start = seconds(entry.timeStart)
  return (
    graphs.get(entry.effect)?.({
      start,
      end: Math.max(start, seconds(entry.timeEnd)),
      size: film.size,
      duration,
      fps: film.exportFps,
      ...readColors(entry),
    }) ?? ''
  )
}

/** What an effect takes its entry's colour and levels for. */
export const readColors = ({ color = '', threshold, smoothing }: VideoEffectEntry) => ({
  color: readHex(color) ?? MONOCHROME_COLOR,
  threshold: readPart(threshold) ?? 0.3,
  smoothing: readPart(smoothing) ?? 0.1,
})

/** FFmpeg knows no part below this one, so a slider at 0 counts as untouched. */
const readPart = (part: number | undefined) => (Number(part) >= 0.00001 && Number(part) <= 1 ? Number(part) : undefined)
