// The film stands still, or goes dark for a moment.
import { cut, type EffectValues, labels, threeParts } from './parts.ts'

/** Every few seconds a picture stays, beginning with a flash. */
export function snapshot({ start, end, fps }: EffectValues) {
  const from = start < 1 && end > 1.5 ? 1 : start
  const length = end - from
  const count = Math.max(3, Math.floor(length / 2))
  const frames = fps * (length / count)
  const chains = [createSplit(count), ...createFreezes(count, frames), createConcat(count, length)]
  return threeParts({ start: from, end }, { name: 'Snapshot', chains, result: 'snapshotFin', shape: '' })
}

const createSplit = (count: number) =>
  `[v2splitSnapshot]split=${count}${labels(count, (index) => `v${index}snapshotVideo`)}`

const createFreezes = (count: number, frames: number) =>
  Array.from({ length: count }, (_, index) => {
    // FFmpeg rounds a half to the even side: from 67.5 to 68.5 there is no picture.
    const first = Math.floor(index * frames)
    return [
      `[v${index}snapshotVideo]trim=start_frame=${first}:end_frame=${first + 1}, loop=${frames}:1:0,setpts=N/FRAME_RATE/TB [v${index}freezedFrame]`,
      `[v${index}freezedFrame] curves=all='0/1 0.5/1 1/1':enable='between(t,0,0.2)' [v${index}middleSnapshotVideo]`,
    ]
  }).flat()

/** Each still lasts a picture too long, which its end makes up for. */
const createConcat = (count: number, length: number) =>
  `${labels(count, (index) => `v${index}middleSnapshotVideo`)}concat=n=${count},trim=0:${length} [snapshotFin]`

/** A second and a half: out, and in again. */
export function blackFade({ start }: EffectValues) {
  const end = start + 1.5
  return [
    '[f0]',
    '[f0] split=4 [split1][split2][split3][split4]',
    cut(1, `0:${start}`, 'Fade'),
    cut(2, `${start}:${end - 0.75}`, 'Fade'),
    cut(3, `${start + 0.75}:${end}`, 'Fade'),
    cut(4, `${end}`, 'Fade'),
    '[v2splitFade] fade=out [effect1]',
    '[v3splitFade] fade=in [effect2]',
    '[v1splitFade][effect1][effect2][v4splitFade]concat=n=4',
  ].join(';')
}
