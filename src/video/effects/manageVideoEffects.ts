// From an entry of the effect list to the graph that FFmpeg draws.
import type { Size } from '../../core/boxes.ts'
import { beautifier } from '../../core/media/photoFilters.ts'
import { MONOCHROME_COLOR, VideoEffect } from '../../core/media/videoEffects.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { round2 } from '../arguments.ts'
import * as bounces from './graphs/bounces.ts'
import * as collages from './graphs/collages.ts'
import * as colors from './graphs/colors.ts'
import type { Scene } from './graphs/parts.ts'
import * as tubes from './graphs/tubes.ts'

/** `duration` and `exportFps` are those of the film that is expected, `length` that of the clip, in seconds. */
export type Film = { size: Size; duration: number; exportFps: number; length: number | string }

type Details = { color: string; threshold: number; smoothing: number; exportFps: number; length: number | string }

const cutOut = (scene: Scene, { threshold, smoothing }: Details) =>
  colors.animatedOverlay(scene, '#000000', threshold, smoothing)

const graphs: Partial<Record<string, (scene: Scene, details: Details) => string>> = {
  [VideoEffect.BLACK_AND_WHITE_H]: colors.blackAndWhiteH,
  [VideoEffect.BLACK_AND_WHITE_V]: colors.blackAndWhiteV,
  [VideoEffect.BLACK_FADE]: colors.blackFade,
  [VideoEffect.BEAUTIFIER]: () => `[f0];[f0]${beautifier(0.5)}`,
  [VideoEffect.BOUNCE]: bounces.bounce,
  [VideoEffect.BOUNCE1]: (scene, { length }) => bounces.bounce1(scene, length),
  [VideoEffect.BOUNCE2]: bounces.bounce2,
  [VideoEffect.BOUNCE3]: bounces.bounce3,
  [VideoEffect.HYPER_ZOOM]: bounces.hyperZoom,
  [VideoEffect.COLLAGE]: collages.collage,
  [VideoEffect.COLLAGE_1X3]: collages.collage1x3,
  [VideoEffect.COLLAGE_2X2]: (scene) => collages.collageGrid(scene, 2),
  [VideoEffect.COLLAGE_3X3]: (scene) => collages.collageGrid(scene, 3),
  [VideoEffect.COLLAGE_5X5]: (scene) => collages.collageGrid(scene, 5),
  [VideoEffect.COLLAGE_THREE]: collages.collageThree,
  [VideoEffect.COLLAGE_FOUR_ROTATING]: collages.collageFourRotating,
  [VideoEffect.CRT1]: tubes.crt1,
  [VideoEffect.CRT2]: tubes.crt2,
  [VideoEffect.CRT3]: tubes.crt3,
  [VideoEffect.CRT_BASE]: tubes.crtBase,
  [VideoEffect.MONOCHROME]: (scene, { color }) => colors.monochrome(scene, color),
  [VideoEffect.SNAPSHOT]: (scene, { exportFps }) => bounces.snapshot(scene, exportFps),
  [VideoEffect.ZOOM_IN]: bounces.zoomIn,
  [VideoEffect.OVERLAY_ALPHA]: cutOut,
  [VideoEffect.OVERLAY_BLACK]: cutOut,
  [VideoEffect.OVERLAY_COLOR]: (scene, { color, threshold, smoothing }) =>
    colors.animatedOverlay(scene, color, threshold, smoothing),
}

/** Empty for an entry that changes no picture. */
export function manageVideoEffects(entry: VideoEffectEntry, { size, duration, exportFps, length }: Film): string {
  const scene = { start: round2(duration * entry.timeStart), end: round2(duration * entry.timeEnd), ...size }
  const details = {
    color: readColor(entry.color),
    threshold: readNumber(entry.threshold, 0.3),
    smoothing: readNumber(entry.smoothing, 0.1),
    exportFps,
    length,
  }
  return graphs[entry.effect]?.(scene, details) ?? ''
}

// Lists come from the backend and from files. Whatever else they hold there must not become part of a graph.

const readNumber = (value: unknown, usual: number) => (Number.isFinite(Number(value)) && Number(value)) || usual

/** With six or eight digits. */
function readColor(color?: unknown) {
  const [, digits = ''] = /^#([\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i.exec(String(color)) ?? []
  if (digits.length === 3) return `#${digits.replace(/./g, '$&$&')}`
  return digits ? `#${digits}` : MONOCHROME_COLOR
}
