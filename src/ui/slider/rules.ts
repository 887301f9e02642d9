// How far the markers of a slider go, and what their labels say.
import { round2 } from '../../core/values/numbers.ts'

/** Where the two markers stand, from 0 to 1. */
export type Range = readonly [start: number, end: number]

export type Marker = 0 | 1

/** What has always the same length in a film: its start alone is chosen. */
export type FixedLength = { seconds: number; of: number }

/** The last start from which it still ends within the film. */
export const lastStart = ({ seconds, of }: FixedLength) => (of > seconds ? round2((of - seconds) / of) : 0)

/** The markers after one has moved. They meet, but neither passes the other or takes it along. */
export function moveMarker([start, end]: Range, marker: Marker, to: number): Range {
  const place = round2(to)
  return marker === 0 ? [clamp(place, 0, end), end] : [start, clamp(place, start, 1)]
}

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most)

/** In seconds of a film, or in percent. */
export const describePlace = (place: number, seconds?: number) =>
  seconds === undefined ? `${Math.round(place * 100)}%` : `${(place * seconds).toFixed(1)} s`
