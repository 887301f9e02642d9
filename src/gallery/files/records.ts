// The photos and films that the gallery lists, wherever they lie.
import { getNameFromPath } from '../../core/media/fileTypes.ts'

export type LocalGalleryRecord = {
  name: string
  /** Its address: a stored path, or a web address on another booth's station. */
  path: string
  /** In megabytes, such as "2,5". Only stations may leave it out. */
  size?: string
  /** Of films, when they have one; empty otherwise. */
  thumbnail: string
}

/** 2621440 becomes "2,5". */
export const bytesToMegaBytes = (bytes: number) => (bytes / 1024 ** 2).toFixed(1).replace('.', ',')

/** The newest first, by the time in their names. Sorts the given list. */
export function sortArray<Record extends { name: string }>(records: Record[]) {
  const times = new Map(records.map((record) => [record, extractTimestamp(record.name)]))
  return records.sort((one, other) => (times.get(other) ?? 0) - (times.get(one) ?? 0))
}

/** Only good for an order: the time zone is left out. A name without a time counts as the oldest. */
function extractTimestamp(name: string) {
  const [, day = '', time = '', fraction = ''] = /^.*-(\d{8})-(\d{6})\.(\d+)-/.exec(getNameFromPath(name)) ?? []
  const [year, month, date] = [day.slice(0, 4), day.slice(4, 6), day.slice(6)].map(Number)
  if (!year || !month) return 0
  const [hours, minutes, seconds] = [time.slice(0, 2), time.slice(2, 4), time.slice(4)].map(Number)
  return Date.UTC(year, month - 1, date, hours, minutes, seconds) + Number(`0.${fraction}`) * 1000
}
