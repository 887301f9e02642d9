// Plays with the picture's colours.
import type { Size } from '../../../core/media/boxes.ts'
import { beautifier as smoothSkin } from '../../../core/media/photoFilters.ts'
import { hexToRgb } from '../../../core/values/colors.ts'
import { type EffectValues, threeParts } from './parts.ts'

/** The middle stays in colour, before a large grey copy. */
export function blackAndWhiteH(values: EffectValues) {
  const { width, height } = values.size
  const band = height / 3
  const chains = [
    '[v2splitBW] split=2 [back][front]',
    `[back] hue=s=0, scale=1.5*iw:-1, crop=${width}:${height}:in_w/2:in_h/2 [effectBack]`,
    `[front] crop=${width}:${band}:0:${band} [effectFront]`,
    `[effectBack][effectFront] overlay=shortest=1:x=0:y=${band} [effect]`,
  ]
  return threeParts(values, { name: 'BW', chains, result: 'effect' })
}

/** A strip of the film wanders over a grey picture that stands still. */
export function blackAndWhiteV(values: EffectValues) {
  const { width, height } = values.size
  const half = width / 2
  const chains = [
    '[v2splitBW] split=2 [back][front]',
    '[back] hue=s=0, trim=start_frame=0:end_frame=1, loop=-1:1:0,setpts=N/FRAME_RATE/TB [effectBack]',
    `[front] scale=1.15*iw:-1, crop=${half}:${height}:${half}:0 [effectFront]`,
    `[base][effectFront] overlay=shortest=1:x='mod(0+t*320, W)':y=0, crop=${width}:${height}:${half}:0 [movementFront]`,
    '[effectBack][movementFront] overlay=shortest=1:x=(main_w-overlay_w)/2:y=(main_h-overlay_h)/2 [effect]',
  ]
  const base = `, scale=${width * 1.5}:${height}, format=yuva420p, lutyuv=a=0`
  return threeParts(values, { name: 'BW', chains, result: 'effect', base })
}

export const beautifier = () => `[f0];${smoothSkin('[f0]', 0.5)}`

/** Tints the film, with strong contrasts. They are weaker where it is dark, or only teeth would be left of dark faces. */
export function monochrome({ start, end, color }: EffectValues) {
  const fadeIn = start === 0 ? '' : `fade=in:start_time=${start}:duration=0.2:alpha=1,`
  const saturation = isGrey(color) ? 0 : 0.7
  const tint = `colorize=hue=${hexToHue(color)}:saturation=${saturation}, lutyuv=y='max(1.3*val-25,3*val-255)', format=yuva420p`
  return [
    '[f0]',
    '[f0]split=2[split1][split2]',
    `[split2] ${tint}, ${fadeIn}fade=out:start_time=${end}:duration=0.2:alpha=1 [mono]`,
    '[split1][mono] overlay',
  ].join(';')
}

/** From black to white they have no hue, and the film would be red. */
const isGrey = (color: string) => /^#(..)\1\1/i.test(color)

/** Degrees on the wheel of colours. What a colour lets through doesn't count. */
export function hexToHue(color: string) {
  const { r, g, b } = hexToRgb(color.slice(0, 7))
  const [red, green, blue] = [r / 255, g / 255, b / 255]
  const hue = (Math.atan2(Math.sqrt(3) * (green - blue), 2 * red - green - blue) * 180) / Math.PI
  return hue >= 0 ? hue : hue + 360
}

const layOver = ({ width, height }: Size, key = '') =>
  `[3:v]scale=${width}:${height}${key}[scaled_overlay];[0:v][scaled_overlay]overlay=x=0:y=0:shortest=1`

/** Lays a film over the film, without what has the colour. */
export const animatedOverlay = ({ size, color, threshold, smoothing }: EffectValues) =>
  layOver(size, `,colorkey=${color}:${smoothing}:${threshold}`)

/** The same with a film that has transparent parts of its own: a key would fill them. */
export const transparentOverlay = (size: Size) => layOver(size)
