// An effect's graph is a text of chains. The first ones read the film as [f0], and the last one makes the new film.
import type { Size } from '../../../core/media/boxes.ts'

/** What graphs are made of. Each effect takes what it needs. */
export type EffectValues = {
  /** Seconds of the film at which the effect begins and ends. */
  start: number
  end: number
  size: Size
  /** Seconds of the reference clip, which may be FFprobe's text. */
  duration: number | string
  /** Pictures a second. */
  fps: number
  /** "#" and six or eight hexadecimal digits. */
  color: string
  /** Which colours go with the keyed one: how different they may be, and how softly the others fade. From 0 to 1. */
  smoothing: number
  threshold: number
}

const squarePixels = ', setsar=1:1'

/** Takes a span of one copy of the film. Its time begins at 0 again. */
export const cut = (part: number, span: string, name: string, shape = squarePixels) =>
  `[split${part}] trim=${span},setpts=PTS-STARTPTS${shape} [v${part}split${name}]`

type Middle = {
  /** Labels of the parts end with it. */
  name: string
  /** They make `result` of [v2splitNAME], the part that the effect changes. */
  chains: readonly string[]
  result: string
  /** Filters that make [base], a ground for other pictures, of this part. An endless one would outlast an empty part. */
  base?: string
  shape?: string
  join?: string
}

/** Changes the film from `start` to `end`, and leaves what comes before and after. */
export const threeParts = (
  { start, end }: Pick<EffectValues, 'start' | 'end'>,
  { name, chains, result, base, shape, join = '' }: Middle,
) =>
  [
    '[f0]',
    `[f0] split=${base === undefined ? '3 ' : '4 [split4]'}[split1][split2][split3]`,
    cut(1, `0:${start}`, name, shape),
    cut(2, `${start}:${end}`, name, shape),
    cut(3, `${end}`, name, shape),
    ...(base === undefined ? [] : [`[split4] trim=${start}:${end},setpts=PTS-STARTPTS, setsar=1:1${base} [base]`]),
    ...chains,
    `[v1split${name}][${result}][v3split${name}]concat=n=3${join}`,
  ].join(';')

/** [sq1][sq2][sq3] */
export const labels = (count: number, label: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => `[${label(index)}]`).join('')
