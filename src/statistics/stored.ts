import { MMKV_STATS } from '../core/storageKeys.ts'
import { readJson, storageGet, writeJson } from '../core/store.ts'
import type { StatEntries } from './entries.ts'
import type { OfflineStatsRecord } from './record.ts'

export type Statistics = StatEntries | OfflineStatsRecord

/** The event's backend decides on the form. */
type Changes = {
  entries: (now: StatEntries) => StatEntries
  record?: (now: OfflineStatsRecord) => OfflineStatsRecord
}

/** What was written last needn't be parsed again: an evening's list has thousands of entries. */
let last: { text?: string; stats?: Statistics } = {}

export const readStats = () => (storageGet(MMKV_STATS) === last.text ? last.stats : readJson<Statistics>(MMKV_STATS))

/** What is the same afterwards isn't written. */
export function changeStats({ entries, record }: Changes) {
  const now = readStats()
  if (!now) return
  const stats = 'session_data' in now ? (record?.(now) ?? now) : entries(now)
  if (stats === now) return
  writeJson(MMKV_STATS, stats)
  last = { text: storageGet(MMKV_STATS), stats }
}
