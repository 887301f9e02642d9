// Slow motion: stretches of a clip play slower than the others.
import type { Size } from '../../core/media/boxes.ts'
import * as param from '../../core/media/ffmpegArguments.ts'
import type { VideoEffectEntry } from '../../core/records.ts'
import { round2 } from '../../core/values/numbers.ts'
import { type Bitrate, createArgs, manageCrop } from '../arguments.ts'

/** Fractions of the clip. */
type Range = Pick<VideoEffectEntry, 'timeStart' | 'timeEnd'>
/** Seconds of the clip. */
type Segment = { start: number; end: number; isSlow: boolean }

/**
 * Its end is exclusive, so it slows the slices from 33 to 65.
 */
const middle: Range = { timeStart: 0.33, timeEnd: 0.66 }

/** Cuts the clip where its speed changes, to a hundredth of its length. */
export function getSlomoTiming(duration: number, ranges: readonly Range[]) {
  const segments: Segment[] = []
  // Each slice takes the speed that holds at its beginning. A range that contains no such point,
  // like 0.331 to 0.339, therefore slows nothing.
  for (let slice = 0; slice < 100; slice++) {
    const position = slice / 100
    const isSlow = ranges.some(({ timeStart, timeEnd }) => timeStart <= position && position < timeEnd)
    const end = round2(((slice + 1) / 100) * duration)
    const last = segments.at(-1)
    // A slice of the same speed lengthens the last segment; a change opens a new one at the last
    // rounded end, so that the segments stay seamless.
    if (last?.isSlow === isSlow) last.end = end
    else segments.push({ start: last?.end ?? 0, end, isSlow })
  }
  return segments
}

type Slomo = {
  input: string
  output: string
  bitrate: Bitrate
  /** How many times slower. */
  slowness: number
  /** The middle third when there is none. */
  ranges: readonly Range[]
  /** Of the clip, in seconds. */
  duration: number
  /** It runs back again. */
  isBoomerang: boolean
  size: Size
  exportFps: number
}

export function slomoFilter({ input, output, bitrate, exportFps, ...slomo }: Slomo) {
  // The graph cuts and stretches the picture alone, so the sound is silenced.
  const form = ['-r', `${exportFps}`, param.PARAM_FILTER_AUDIO, param.NO_VOLUME]
  const encoding = { rate: 'cfr', quality: true } as const
  return createArgs([input], [param.PARAM_FILTER, drawGraph(slomo), ...form], bitrate, output, encoding)
}

/**
 * A label can be read only once, so the clip is split into one copy per segment, and each copy is
 * trimmed to its part. The joined parts end in [res], which the crop takes up.
 */
function drawGraph({
  slowness,
  ranges,
  duration,
  isBoomerang,
  size,
}: Pick<Slomo, 'slowness' | 'ranges' | 'duration' | 'isBoomerang' | 'size'>) {
  const segments = getSlomoTiming(duration, ranges.length ? ranges : [middle])
  const all = (text: (number: number) => string) => segments.map((_, index) => text(index + 1))
  const parts = segments.map(({ start, end, isSlow }, index) => {
    // A trimmed part keeps its times from the whole clip. Taking off the first makes it begin at
    // zero, as the join expects.
    const time = isSlow ? `${slowness}*(PTS-STARTPTS)` : 'PTS-STARTPTS'
    return `[split${index + 1}]trim=${start}:${end}, setpts=${time}[v${index + 1}slo];`
  })
  const count = segments.length
  // The way back needs every part reversed and their order too: 1, 2, 3, then 3, 2, 1 backwards.
  // That makes six parts out of three, hence twice the count.
  const join = isBoomerang
    ? [
        ...all((i) => `[v${i}slo]split[v${i}slo1][v${i}slo2];`),
        ...all((i) => `[v${i}slo2]reverse[v${i}Boomerang];`),
        ...all((i) => `[v${i}slo1]`),
        ...all((i) => `[v${i}Boomerang]`).reverse(),
        `concat=n=${2 * count}:v=1:a=0[res];`,
      ]
    : [...all((i) => `[v${i}slo]`), `concat=n=${count}:v=1:a=0[res];`]
  const head = `null [ov]; [ov]split=${count}${all((i) => `[split${i}]`).join('')};`
  return `${head} ${parts.join('')} ${join.join('')} ${manageCrop(size)}`
}
