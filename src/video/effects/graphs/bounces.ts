// Effects that zoom, shift or stop the picture.
import { changeBetween, type Scene } from './parts.ts'

const centre = "x='iw/2-(iw/zoom/2)': y='ih/2-(ih/zoom/2)': d=1"
const inAndOut = (condition: string, up: string, down: string, most: string) =>
  `if(lte(${condition}),min(max(zoom,pzoom)+${up},${most}),min(max(zoom,pzoom)-${down},${most}))`
const zoom = ({ width, height }: Scene, level: string) => `zoompan=z='${level}': ${centre}: s=${width}x${height}`

/** In and out, up to half as large again. */
export const bounce = (scene: Scene) => {
  const chain = `[v2splitBounce]${zoom(scene, inAndOut('mod(it*25,20),10', '0.02', '0.02', '1.5'))} [bounceFin]`
  return changeBetween(scene, 'Bounce', [chain], 'bounceFin')
}

/** Quickly in and slowly out. `length` is that of the clip, in seconds. */
export function bounce1({ start, end, ...size }: Scene, length: number | string, rate = 30) {
  const last = end > Number(length) ? length : end
  const level = inAndOut(`mod(it*${rate}/30*25,42),10`, '0.02', '0.0065', '1.5')
  return [
    '[f0]',
    '[f0] split=3 [split1][split2][split3]',
    `[split1]trim=0:${start},setpts=PTS-STARTPTS,setsar=1:1[v1splitBounce]`,
    `[split2]trim=${start}:${last},setpts=PTS-STARTPTS,setsar=1:1,fps=fps=${rate}[v2splitBounce]`,
    `[split3]trim=${last}:${length},setpts=PTS-STARTPTS,setsar=1:1[v3splitBounce]`,
    `[v2splitBounce]${zoom({ start, end, ...size }, level)}: fps=${rate}[bounceFin]`,
    '[v1splitBounce][bounceFin][v3splitBounce]concat=n=3:v=1:a=0,format=yuv420p',
  ].join(';')
}

/** A hard jump between two sizes. */
export const bounce2 = (scene: Scene) =>
  changeBetween(
    scene,
    'Bounce',
    [`[v2splitBounce]${zoom(scene, 'if(lte(mod(it*25,15),10),1,1.3)')} [bounceFin]`],
    'bounceFin',
  )

/** A shifted copy flickers: on for these pictures of every forty. */
export const bounce3 = (scene: Scene) => {
  const flicker =
    'if(lt(mod(n,40),5),1,if(lt(mod(n,40),15),0,if(lt(mod(n,40),20),1,if(lt(mod(n,40),30),0,if(lt(mod(n,40),35),1,0)))))'
  const place = '((main_w-overlay_w)/2)-50:(main_h-overlay_h)/2'
  const chains = [
    '[v2splitBounce]split[effect1][effect2]',
    `[effect1][effect2]overlay=${place}: enable='${flicker}'[bounceFin]`,
  ]
  return changeBetween(scene, 'Bounce', chains, 'bounceFin')
}

/** A gentle pulse of three seconds. */
export const zoomIn = (scene: Scene) => {
  const chain = `[v2splitZoom]${zoom(scene, inAndOut('mod(it*24,24),12', '0.01', '0.01', '1.1'))} [ZoomFin]`
  return changeBetween({ ...scene, end: scene.start + 3 }, 'Zoom', [chain], 'ZoomFin')
}

/** Copies of the picture, each inside of the one before. */
export function hyperZoom({ start, end, height }: Scene) {
  const steps = [1, 2, 3, 4].map((step) =>
    [
      `[f${step}]`,
      `[f${step}]split[v${step}hz1][v${step}hz2]`,
      `[v${step}hz1]scale=-1:${height - 120}[v${step}hz3]`,
      `[v${step}hz2][v${step}hz3]overlay=(main_w-overlay_w)/2:(main_h-overlay_h)/2: enable='between(t, ${start + 0.15 * step}, ${end})'`,
    ].join('; '),
  )
  return steps.join(' ')
}

/** Stills after each other, each with a flash. */
export function snapshot({ start, end }: Scene, rate: number) {
  const begin = start < 1 && end > 1.5 ? 1 : start
  const length = end - begin
  const count = Math.max(3, Math.floor(length / 2))
  // Pictures that each still stays.
  const stay = rate * (length / count)
  const stills = Array.from({ length: count }, (_, still) => still)
  const all = (name: string) => stills.map((still) => `[v${still}${name}]`).join('')
  const flash = "curves=all='0/1 0.5/1 1/1':enable='between(t,0,0.2)'"
  return [
    '[f0]',
    '[f0]split=3[split1][split2][split3]',
    `[split1]trim=0:${begin},setpts=PTS-STARTPTS [v1splitSnapshot]`,
    `[split2]trim=${begin}:${end},setpts=PTS-STARTPTS [v2splitSnapshot]`,
    `[split3]trim=${end},setpts=PTS-STARTPTS[v3splitSnapshot]`,
    `[v2splitSnapshot]split=${count}${all('snapshotVideo')}`,
    ...stills.flatMap((still) => [
      `[v${still}snapshotVideo]trim=start_frame=${still * stay}:end_frame=${still * stay + 1}, loop=${stay}:1:0,setpts=N/FRAME_RATE/TB [v${still}freezedFrame]`,
      `[v${still}freezedFrame] ${flash} [v${still}middleSnapshotVideo]`,
    ]),
    `${all('middleSnapshotVideo')}concat=n=${count} [snapshotFin]`,
    '[v1splitSnapshot][snapshotFin][v3splitSnapshot]concat=n=3',
  ].join(';')
}
