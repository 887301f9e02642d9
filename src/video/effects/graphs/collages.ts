// The picture several times, side by side.
import type { Size } from '../../../core/media/boxes.ts'
import { type EffectValues, labels, threeParts } from './parts.ts'

const collageWith = (values: EffectValues, ...chains: string[]) =>
  threeParts(values, { name: 'Collage', chains, result: 'collage', base: '', join: ':v=1:a=0' })

const half = ({ width, height }: Size) => [Math.ceil(width / 2), Math.ceil(height / 2)] as const

/** Four small copies appear on the picture, one after the other. */
export function collage(values: EffectValues) {
  const { width, height } = values.size
  const [x, y] = half(values.size)
  return collageWith(
    values,
    '[v2splitCollage]split=2 [v2split1][v2Split2]',
    `[v2split1] scale=${width}x${height}, setpts=PTS-STARTPTS, setsar=1:1 [background]`,
    `[v2Split2] scale=${x}x${y}, setpts=PTS-STARTPTS, setsar=1:1 [sq0]`,
    '[sq0]split=4 [sq1][sq2][sq3][sq4]',
    '[base][background] overlay=shortest=1 [tmp1]',
    "[tmp1][sq1] overlay=shortest=1:x=0:y=0:enable='gte(t,0.4)' [tmp2]",
    `[tmp2][sq2] overlay=shortest=1:x=${x}:y=0:enable='gte(t,0.3)' [tmp3]`,
    `[tmp3][sq3] overlay=shortest=1:x=0:y=${y}:enable='gte(t,0.2)' [tmp4]`,
    `[tmp4][sq4] overlay=shortest=1:x=${x}:y=${y}:enable='gte(t,0.1)' [collage]`,
  )
}

/** The middle third, three times in a row. */
export function collage1x3({ size }: EffectValues) {
  const third = Math.ceil(size.width / 3)
  return [
    '[f0]',
    `[f0] crop=${third}:${size.height}:${third}:0, setpts=PTS-STARTPTS, setsar=1:1 [line]`,
    '[line]split=3 [ln1][ln2][ln3]',
    `nullsrc=size=${size.width}x${size.height} [base]`,
    '[base][ln1] overlay=shortest=1:x=0:y=0 [tmp2]',
    `[tmp2][ln2] overlay=shortest=1:x=${third}:y=0 [tmp3]`,
    `[tmp3][ln3] overlay=shortest=1:x=${2 * third}:y=0`,
  ].join(';')
}

export const collage2x2 = ({ size }: EffectValues) => grid(size, 2, '0_0|0_h0|w0_0|w0_h0')
export const collage3x3 = ({ size }: EffectValues) => grid(size, 3)
export const collage5x5 = ({ size }: EffectValues) => grid(size, 5)

/** Row by row: a cell stands behind the widths of those on its left, and below the heights of those above. */
function rows(count: number) {
  const sides = Array.from({ length: count }, (_, index) => index)
  const after = (side: string, index: number) =>
    sides
      .slice(0, index)
      .map((before) => side + before)
      .join('+') || '0'
  return sides.flatMap((y) => sides.map((x) => `${after('w', x)}_${after('h', y)}`)).join('|')
}

function grid({ width, height }: Size, count: number, layout = rows(count)) {
  const tile = { width: makeCeilEven(width / count), height: makeCeilEven(height / count) }
  const all = labels(count * count, (index) => `sq${index + 1}`)
  // Tiles with even sides may need more room than there is, and only films of one size and shape can be joined.
  const isLarger = tile.width * count > width || tile.height * count > height
  return [
    '[f0]',
    `[f0] setpts=PTS-STARTPTS, setsar=1:1, scale=${tile.width}x${tile.height} [square]`,
    `[square]split=${count * count} ${all}`,
    `${all}xstack=inputs=${count * count}:layout=${layout}${isLarger ? `,crop=${width}:${height}` : ''},setsar=1:1`,
  ].join(';')
}

export const makeCeilEven = (number: number) => Math.ceil(number) + (Math.ceil(number) % 2)

/** The middle band, three times one above the other. */
export function collageThree(values: EffectValues) {
  const { width, height } = values.size
  const third = Math.ceil(height / 3)
  return collageWith(
    values,
    `[v2splitCollage] crop=${width}:${third}:0:${third}, setpts=PTS-STARTPTS, setsar=1:1 [line]`,
    '[line]split=3 [ln1][ln2][ln3]',
    '[base][ln1] overlay=shortest=1:x=0:y=0 [tmp2]',
    `[tmp2][ln2] overlay=shortest=1:x=0:y=${third} [tmp3]`,
    `[tmp3][ln3] overlay=shortest=1:x=0:y=${2 * third} [collage]`,
  )
}

/** Four small copies. Another one turns, for a second over the first and then over the last. */
export function collageFourRotating(values: EffectValues) {
  const [x, y] = half(values.size)
  return collageWith(
    values,
    `[v2splitCollage] scale=${x}x${y}, setpts=PTS-STARTPTS, setsar=1:1 [square]`,
    '[square]split=5 [sq1][sq2][sq3][sq4][sq5]',
    '[sq5] rotate=angle=PI*t:fillcolor=black@0.0 [rt]',
    '[rt]split=2 [rt1][rt2]',
    '[base][sq1] overlay=shortest=1:x=0:y=0 [tmp2]',
    `[tmp2][sq2] overlay=shortest=1:x=${x}:y=0 [tmp3]`,
    `[tmp3][sq3] overlay=shortest=1:x=0:y=${y} [tmp4]`,
    `[tmp4][sq4] overlay=shortest=1:x=${x}:y=${y} [tmp5]`,
    "[tmp5][rt1] overlay=shortest=1:x=0:y=0:enable='between(t,0,1)' [tmp6]",
    `[tmp6][rt2] overlay=shortest=1:x=${x}:y=${y}:enable='between(t,1,2)' [collage]`,
  )
}
