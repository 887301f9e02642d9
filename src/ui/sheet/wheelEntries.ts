// What a wheel shows, and where it stands.
import { isNumber } from '../../core/values/numbers.ts'
import type { SheetOption, WheelEntry } from './types.ts'

type Entry = WheelEntry | SheetOption
type Value = SheetOption['value']

export const entryValue = (entry: Entry): Value => (typeof entry === 'string' ? entry : entry.value)

const toNumber = (value: Value) => (isNumber(value) ? Number(value) : Number.NaN)

/** Settings come back as numbers or as texts: 5 is also "5" and "5.0". */
const isSame = (one: Value, other: Value) => String(one) === String(other) || toNumber(one) === toNumber(other)

export const findEntry = (entries: readonly Entry[], value: Value) =>
  entries.findIndex((entry) => isSame(entryValue(entry), value))

/**
 * A setting may hold what its wheel doesn't offer, or nothing yet. Then that is one more entry, a number in its place
 * among numbers and anything else before the first: so the wheel always shows what a confirm gives, and every other entry
 * is a turn away.
 */
export function withStart(entries: readonly Entry[], start: Value): readonly Entry[] {
  if (findEntry(entries, start) >= 0) return entries
  const smaller = entries.findLastIndex((entry) => toNumber(entryValue(entry)) < toNumber(start))
  return entries.toSpliced(smaller + 1, 0, { label: String(start ?? '') || '–', value: start })
}

/** What two wheels can show: "07:30", whatever stands between its digits. */
export const isTime = (value: unknown): value is string => typeof value === 'string' && value.length === 5
