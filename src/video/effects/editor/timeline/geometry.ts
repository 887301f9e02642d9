// Where things stand on the timeline.
import { VideoEffect } from '../../../../core/media/videoEffects.ts'
import type { VideoEffectEntry } from '../../../../core/records.ts'
import { getEnd } from '../../lists.ts'
import type { Filters } from '../filters.ts'

/** How far something begins from the left end of its row, and ends from the right one, in percent of the row. */
export type Position = readonly [left: number, right: number]

export type Timing = Pick<VideoEffectEntry, 'effect' | 'timeStart' | 'timeEnd' | 'maxLength'>

/** `recorded` are the seconds that slow motion films. */
type Film = Pick<Filters, 'videoMaximumDuration' | 'slomoBoomerang'> & { recorded: number }

/** Of each row that an effect takes: slow motion that runs back shows its timing for both ways. */
export function calculatePosition({ effect, timeStart, timeEnd, maxLength }: Timing, film: Film): Position[] {
  // A preset's file may hold any times.
  const start = Math.min(Math.max(timeStart, 0), 1)
  // The film may have had another length when the end was stored, or be shorter than the effect.
  const wanted = maxLength ? getEnd(start, maxLength, film.videoMaximumDuration) : timeEnd
  const end = Math.min(Math.max(wanted, start), 1)
  if (effect !== VideoEffect.SLOMO_TIMING) return [[start * 100, 100 - end * 100]]
  const [left, right] = percentageSlomoCalc(start, end, film)
  return film.slomoBoomerang
    ? [
        [left, right],
        [right, left],
      ]
    : [[left, right]]
}

/** The slow part of the recording takes more of the film than of the recording. */
export function percentageSlomoCalc(timeStart: number, timeEnd: number, film: Film): Position {
  const oneWay = film.slomoBoomerang ? film.videoMaximumDuration / 2 : film.videoMaximumDuration
  const percent = (film.recorded * 100) / oneWay
  return [percent * timeStart, percent * (1 - timeEnd)]
}
