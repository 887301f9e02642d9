// Effects that change colours, or let the picture fade.
import { changeBetween, type Scene } from './parts.ts'

/** The middle of the picture in colour, before a larger one in grey. */
export const blackAndWhiteH = (scene: Scene) => {
  const { width, height } = scene
  const band = height / 3
  const chains = [
    '[v2splitBW] split=2 [back][front]',
    `[back] hue=s=0, scale=1.5*iw:-1, crop=${width}:${height}:in_w/2:in_h/2 [effectBack]`,
    `[front] crop=${width}:${band}:0:${band} [effectFront]`,
    `[effectBack][effectFront] overlay=shortest=1:x=0:y=${band} [effect]`,
  ]
  return changeBetween(scene, 'BW', chains, 'effect')
}

/** A strip in colour slides over a grey still. */
export const blackAndWhiteV = (scene: Scene) => {
  const { width, height } = scene
  const strip = width / 2
  const centre = 'x=(main_w-overlay_w)/2:y=(main_h-overlay_h)/2'
  const chains = [
    `nullsrc=size=${width * 1.5}x${height} [base]`,
    '[v2splitBW] split=2 [back][front]',
    '[back] hue=s=0, trim=start_frame=0:end_frame=1, loop=999:1:0,setpts=N/FRAME_RATE/TB [effectBack]',
    `[front] scale=1.15*iw:-1, crop=${strip}:${height}:${strip}:0 [effectFront]`,
    `[base][effectFront] overlay=shortest=1:x='mod(0+t*320, W)':y=0, crop=${strip}:${height}:${strip}:0 [movementFront]`,
    `[effectBack][movementFront] overlay=shortest=1:${centre} [effect]`,
  ]
  return changeBetween(scene, 'BW', chains, 'effect')
}

/** To black and back again. */
export function blackFade({ start }: Pick<Scene, 'start'>) {
  const end = start + 1.5
  const ranges = [`0:${start}`, `${start}:${end - 0.75}`, `${start + 0.75}:${end}`, end]
  return [
    '[f0]',
    '[f0] split=4 [split1][split2][split3][split4]',
    ...ranges.map(
      (range, index) => `[split${index + 1}] trim=${range},setpts=PTS-STARTPTS, setsar=1:1 [v${index + 1}splitFade]`,
    ),
    '[v2splitFade] fade=out [effect1]',
    '[v3splitFade] fade=in [effect2]',
    '[v1splitFade][effect1][effect2][v4splitFade]concat=n=4',
  ].join(';')
}

/** One colour for all, and much contrast. */
export function monochrome({ start, end }: Pick<Scene, 'start' | 'end'>, color: string) {
  const fade = (way: 'in' | 'out', time: number) => `fade=${way}:start_time=${time}:duration=0.2:alpha=1`
  const tint = `colorize=hue=${hexToHue(color)}:saturation=0.7, eq=contrast=3, format=yuva420p`
  return [
    '[f0]',
    '[f0]split=2[split1][split2]',
    `[split2] ${tint}, ${start ? `${fade('in', start)},` : ''}${fade('out', end)} [mono]`,
    '[split1][mono] overlay',
  ].join(';')
}

/** Degrees on the wheel of colours. */
export function hexToHue(color: string) {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(
    (place) => Number.parseInt(color.slice(place, place + 2), 16) / 255,
  )
  const hue = (Math.atan2(Math.sqrt(3) * (green - blue), 2 * red - green - blue) * 180) / Math.PI
  return hue < 0 ? hue + 360 : hue
}

/** Another clip over the film, without what has this colour in it. */
export const animatedOverlay = (
  { width, height }: Pick<Scene, 'width' | 'height'>,
  color: string,
  threshold: number,
  smoothing: number,
) =>
  [
    `[3:v]scale=${width}:${height},colorkey=${color}:${smoothing}:${threshold}[scaled_overlay]`,
    '[0:v][scaled_overlay]overlay=x=0:y=0:shortest=1',
  ].join(';')
