// The picture jumps at the guests, again and again.
import type { Size } from '../../../core/media/boxes.ts'
import { round2 } from '../../../core/values/numbers.ts'
import { cut, type EffectValues, threeParts } from './parts.ts'

/** Enlarges the middle. Without a rate, each picture lasts the 25th part of a second. */
const zoom = (factor: string, { width, height }: Size, rate = '') =>
  `zoompan=z='${factor}': x='iw/2-(iw/zoom/2)': y='ih/2-(ih/zoom/2)': d=1: s=${width}x${height}${rate}`

/** With each picture the zoom grows by a step, up to a limit, or shrinks. */
const towards = (step: string, limit: number) => `min(max(zoom,pzoom)${step},${limit})`

const bounceWith = (values: EffectValues, ...chains: string[]) =>
  threeParts(values, { name: 'Bounce', chains, result: 'bounceFin' })

export function bounce(values: EffectValues) {
  const factor = `if(lte(mod(it*25,20),10),${towards('+0.02', 1.5)},${towards('-0.02', 1.5)})`
  return bounceWith(values, `[v2splitBounce]${zoom(factor, values.size)} [bounceFin]`)
}

/** Comes quickly and goes slowly. */
export function bounce1({ start, end, size, duration }: EffectValues, rate = 30) {
  const until = end > Number(duration) ? duration : end
  const factor = `if(lte(mod(it*${rate}/30*25,42),10),${towards('+0.02', 1.5)},${towards('-0.0065', 1.5)})`
  return [
    '[f0]',
    '[f0] split=3 [split1][split2][split3]',
    cut(1, `0:${start}`, 'Bounce'),
    // A film whose sound is over sooner would stand still for as long as the bounce came late.
    cut(
      2,
      `${start}:${until}`,
      'Bounce',
      `, setsar=1:1, fps=fps=${rate}, trim=0:${round2(Math.max(0, Number(until) - start))}`,
    ),
    cut(3, `${until}:${duration}`, 'Bounce'),
    `[v2splitBounce]${zoom(factor, size, `: fps=${rate}`)} [bounceFin]`,
    '[v1splitBounce][bounceFin][v3splitBounce]concat=n=3:v=1:a=0,format=yuv420p',
  ].join(';')
}

/** Jumps between two sizes. */
export const bounce2 = (values: EffectValues) =>
  bounceWith(values, `[v2splitBounce]${zoom('if(lte(mod(it*25,15),10),1,1.3)', values.size)} [bounceFin]`)

/** A copy beside the picture flickers. */
export function bounce3(values: EffectValues) {
  const changes = [5, 15, 20, 30, 35]
  const shown = changes.reduceRight((rest, end, at) => `if(lt(mod(n,40),${end}),${1 - (at % 2)},${rest})`, '0')
  const place = `((main_w-overlay_w)/2)-50:(main_h-overlay_h)/2: enable='${shown}'`
  return bounceWith(values, '[v2splitBounce]split[effect1][effect2]', `[effect1][effect2]overlay=${place}[bounceFin]`)
}

/** Smaller copies of the picture, each inside of the other, one more every 0.15 seconds. */
export const hyperZoom = (values: EffectValues) =>
  [1, 2, 3, 4].map((step) => createStepHyperZoom(step, values)).join(' ')

/** The label at its front names what the step before has made. */
const createStepHyperZoom = (step: number, { start, end, size }: EffectValues) =>
  [
    `[f${step}]`,
    `[f${step}]split[v${step}hz1][v${step}hz2]`,
    `[v${step}hz1]scale=-1:${size.height - 120}[v${step}hz3]`,
    `[v${step}hz2][v${step}hz3]overlay=(main_w-overlay_w)/2:(main_h-overlay_h)/2: enable='between(t, ${start + 0.15 * step}, ${end})'`,
  ].join('; ')

/** A gentle pulse of three seconds. */
export function zoomIn({ start, size }: EffectValues) {
  const factor = `if(lte(mod(it*24,24),12),${towards('+0.01', 1.1)},${towards('-0.01', 1.1)})`
  const chains = [`[v2splitZoom]${zoom(factor, size)} [ZoomFin]`]
  return threeParts({ start, end: start + 3 }, { name: 'Zoom', chains, result: 'ZoomFin' })
}
