// Looks like the screen of an old television.
import type { Size } from '../../../core/media/boxes.ts'
import { COLORS } from '../../arguments.ts'
import { type EffectValues, labels, threeParts } from './parts.ts'

/** Red, green and blue come apart, and a window swings over five such pictures that hang together. */
function tube(values: EffectValues, gap: string, strip: string) {
  const { width, height } = values.size
  const copies = labels(5, (index) => `effect${index + 1}`)
  // Green and blue lie 20 rows lower than red. Above them [base] shows through, so the crop takes
  // those 20 rows off and the scale restores the height. The gap is added before the split, so
  // each of the five copies brings its own.
  const chains = [
    '[base]split=3[base1][base2][base3]',
    '[v2splitCRT]split=3[r][g][b]',
    '[r]lutrgb=g=0:b=0[red]',
    '[g]lutrgb=r=0:b=0[green]',
    '[b]lutrgb=r=0:g=0[blue]',
    '[base1][red]overlay=y=0:shortest=1,format=rgb24[x]',
    '[base2][green]overlay=y=20:shortest=1,format=rgb24[y]',
    '[base3][blue]overlay=y=20:shortest=1,format=rgb24[z]',
    "[x][y]blend=all_mode='addition'[xy]",
    "[xy][z]blend=all_mode='addition'[xyz]",
    `[xyz]crop=${width}:${height - 20}:0:20, scale=${width}:${height}:out_color_matrix=${COLORS}, setsar=1:1[effect]`,
    `[effect]pad=${gap}:0:0:color=black[withBlack]`,
    `[withBlack]split=5${copies}`,
    `${copies}${strip} [endEffect]`,
  ]
  // An empty `base` still makes [base], as only undefined leaves it out: here it is the span
  // itself, unfiltered.
  return threeParts(values, { name: 'CRT', chains, result: 'endEffect', base: '' })
}

/** Four seconds there and back. */
const swing = (side: number) => `'${5 * side}/2 + (sin(t*2*PI/4)*(${5 * side}*0.4+100)/2)' - 400`

const window = ({ width, height }: Size) => `inputs=5, crop=${width}:${height}`

/**
 * At a width of 1920, x swings between 2430 and 6370. The strip is 5 * 1930 = 9650 wide, so the
 * window could go as far as 7730.
 */
export const crt1 = (values: EffectValues) =>
  tube(values, 'iw+10:ih', `hstack=${window(values.size)}:x=${swing(values.size.width)}:y=0`)

/** From one end of the strip to the other in 1.5 seconds. */
export function crt2(values: EffectValues) {
  const { width } = values.size
  // At a width of 1920, x falls from 7680 to 0 in the first 1.5 seconds and then climbs back. The
  // quotes around x keep its commas from ending the filter.
  const back = `5*${width} - ${width} - (mod(t,3)/1.5)*4*${width}`
  const x = `'if(lte(mod(t,3),1.5), ${back}, (mod(t,3)-1.5)/1.5*4*${width})'`
  return tube(values, 'iw+10:ih', `hstack=${window(values.size)}:x=${x}: y=0`)
}

export const crt3 = (values: EffectValues) =>
  tube(values, 'iw:ih+10', `vstack=${window(values.size)}:x=0:y=${swing(values.size.height)}`)

/** Large pixels, with lines that blink. */
export function crtBase(values: EffectValues) {
  const { width, height } = values.size
  // Shrinking to a tenth and enlarging without smoothing leaves blocks of about ten pixels.
  const chains = [
    `[v2splitCRT] scale=iw/10:ih/10,scale=${width}:${height}:flags=neighbor [pixelated]`,
    `[pixelated] ${generateLines(values.size)} [endEffect]`,
  ]
  return threeParts(values, { name: 'CRT', chains, result: 'endEffect' })
}

/**
 * One box for every ten full rows, 108 at a height of 1080, shown in the first half of each
 * second.
 */
const generateLines = ({ width, height }: Size) =>
  Array.from(
    { length: Math.floor(height / 10) },
    (_, line) =>
      `drawbox=y=${10 * line}:color=white@0.3:width=${width}:height=2:t=fill:enable='between(mod(t,1),0,0.5)'`,
  ).join(',')
