// Effects that show the picture several times at once.
import { changeBetween, type Scene } from './parts.ts'

type Frame = Pick<Scene, 'width' | 'height'>
type Copy = { source: string; x: number; y: number; when?: string }

/** Puts copies on an empty picture, one after the other; the last one ends in the given label. */
function place({ width, height }: Frame, copies: readonly Copy[], end: string) {
  const base = `nullsrc=size=${width}x${height} [base]`
  const steps = copies.map(({ source, x, y, when }, index) => {
    const under = index ? `tmp${index + 1}` : 'base'
    const result = index < copies.length - 1 ? ` [tmp${index + 2}]` : end
    const enable = when ? `:enable='${when}'` : ''
    return `[${under}][${source}] overlay=shortest=1:x=${x}:y=${y}${enable}${result}`
  })
  return [base, ...steps]
}
const restart = 'setpts=PTS-STARTPTS, setsar=1:1'
const halves = ({ width, height }: Frame) => [Math.ceil(width / 2), Math.ceil(height / 2)] as const
const join = ':v=1:a=0'

/** Four small copies appear on the picture. */
export function collage(scene: Scene) {
  const [x, y] = halves(scene)
  const chains = [
    `nullsrc=size=${scene.width}x${scene.height} [base]`,
    '[v2splitCollage]split=2 [v2split1][v2Split2]',
    `[v2split1] scale=${scene.width}x${scene.height}, ${restart} [background]`,
    `[v2Split2] scale=${x}x${y}, ${restart} [sq0]`,
    '[sq0]split=4 [sq1][sq2][sq3][sq4]',
    '[base][background] overlay=shortest=1 [tmp1]',
    "[tmp1][sq1] overlay=shortest=1:x=0:y=0:enable='gte(t,0.4)' [tmp2]",
    `[tmp2][sq2] overlay=shortest=1:x=${x}:y=0:enable='gte(t,0.3)' [tmp3]`,
    `[tmp3][sq3] overlay=shortest=1:x=0:y=${y}:enable='gte(t,0.2)' [tmp4]`,
    `[tmp4][sq4] overlay=shortest=1:x=${x}:y=${y}:enable='gte(t,0.1)' [collage]`,
  ]
  return changeBetween(scene, 'Collage', chains, 'collage', join)
}

/** The middle of the picture, three times side by side. */
export function collage1x3(frame: Frame) {
  const width = Math.ceil(frame.width / 3)
  const copies = [1, 2, 3].map((copy) => ({ source: `ln${copy}`, x: (copy - 1) * width, y: 0 }))
  return [
    '[f0]',
    `[f0] crop=${width}:${frame.height}:${width}:0, ${restart} [line]`,
    '[line]split=3 [ln1][ln2][ln3]',
    ...place(frame, copies, ''),
  ].join(';')
}

/** The middle of the picture, three times above each other. */
export function collageThree(scene: Scene) {
  const height = Math.ceil(scene.height / 3)
  const copies = [1, 2, 3].map((copy) => ({ source: `ln${copy}`, x: 0, y: (copy - 1) * height }))
  const chains = [
    `[v2splitCollage] crop=${scene.width}:${height}:0:${height}, ${restart} [line]`,
    '[line]split=3 [ln1][ln2][ln3]',
    ...place(scene, copies, ' [collage]'),
  ]
  return changeBetween(scene, 'Collage', chains, 'collage', join)
}

/** Four copies; one of them turns. */
export function collageFourRotating(scene: Scene) {
  const [x, y] = halves(scene)
  const [first, ...others] = place(
    scene,
    [
      { source: 'sq1', x: 0, y: 0 },
      { source: 'sq2', x, y: 0 },
      { source: 'sq3', x: 0, y },
      { source: 'sq4', x, y },
      { source: 'rt1', x: 0, y: 0, when: 'between(t,0,1)' },
      { source: 'rt2', x, y, when: 'between(t,1,2)' },
    ],
    ' [collage]',
  )
  const chains = [
    `[v2splitCollage] scale=${x}x${y}, ${restart} [square]`,
    '[square]split=5 [sq1][sq2][sq3][sq4][sq5]',
    first as string,
    '[sq5] rotate=angle=PI*t:fillcolor=black@0.0 [rt]',
    '[rt]split=2 [rt1][rt2]',
    ...others,
  ]
  return changeBetween(scene, 'Collage', chains, 'collage', join)
}

/** The smallest even number that isn't below. */
export const makeCeilEven = (number: number) => Math.ceil(number) + (Math.ceil(number) % 2)

/** The whole picture, so many times in each direction. */
export function collageGrid({ width, height }: Frame, count: number) {
  const tile = { width: makeCeilEven(width / count), height: makeCeilEven(height / count) }
  const all = Array.from({ length: count * count }, (_, copy) => `[sq${copy + 1}]`).join('')
  // Tiles have even sides, so some grids are larger than the film. What follows needs its size.
  const isLarger = tile.width * count > width || tile.height * count > height
  return [
    '[f0]',
    `[f0] ${restart}, scale=${tile.width}x${tile.height} [square]`,
    `[square]split=${count * count} ${all}`,
    `${all}xstack=inputs=${count * count}:layout=${getLayout(count)}${isLarger ? `,crop=${width}:${height}` : ''}`,
  ].join(';')
}

/** Where each copy lies, by the sides of those before it. */
function getLayout(count: number) {
  if (count === 2) return '0_0|0_h0|w0_0|w0_h0'
  const steps = (side: string) =>
    Array.from({ length: count }, (_, step) =>
      step ? Array.from({ length: step }, (_, before) => `${side}${before}`).join('+') : '0',
    )
  return steps('h')
    .flatMap((y) => steps('w').map((x) => `${x}_${y}`))
    .join('|')
}
