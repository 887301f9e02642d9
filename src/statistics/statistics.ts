// What became of every photo and video: how often and in which ways it was shared. The event's owner reads it.
import { date } from '../core/clock.ts'
import { readJsonEvent, thisDevice } from '../core/internet/backend.ts'
import { getNameFromPath } from '../core/media/fileTypes.ts'
import { readPreferences } from '../core/preferences.ts'
import { MMKV_STATS, MMKV_TIME_LAST_CHECKED_EVENT_STATUS } from '../core/storageKeys.ts'
import { storageDel, storageGet, storageSet, writeJson } from '../core/store.ts'
import { addEntries, markOnline } from './entries.ts'
import { countShare, withoutFile } from './record.ts'
import type { Share, ShareKind } from './share.ts'
import { changeStats } from './stored.ts'

export { uploadStats } from './upload.ts'

export async function updateStats(path: string | null, kind: ShareKind, recipient?: string) {
  countShares([{ path, kind, recipient }])
}

/** In one write: after a long evening, each takes its time. */
export const countShares = (shares: readonly Share[]) =>
  changeStats({ entries: (now) => addEntries(now, shares), record: (now) => shares.reduce(countShare, now) })

/** Forgets a file that was deleted. */
export function removeSessionEntry(path: string) {
  const name = getNameFromPath(path)
  changeStats({
    entries: (now) => now.filter(({ file }) => file !== name),
    record: (now) => withoutFile(now, name),
  })
}

/** These files can be found in the cloud now. */
export const updateStatFileUploaded = (names: readonly string[]) =>
  names.length > 0 && changeStats({ entries: (now) => markOnline(now, new Set(names)) })

/** Replaces all statistics. */
export const addEventStats = (value: object) => writeJson(MMKV_STATS, value)

export const getStatistics = () => storageGet(MMKV_STATS)

export const deleteStats = () => storageDel(MMKV_STATS)

const FOUR_HOURS = 4 * 60 * 60_000

/** Whether the owner has closed the event. Asks the backend at most every four hours, and each time once it is closed. */
export async function newBackendEventStatus() {
  const { eventToken, env, eventID, eventAccessKey, isTestingEvent } = readPreferences()
  if (!eventToken) return { eventClosed: false }
  const noteTime = () => storageSet(MMKV_TIME_LAST_CHECKED_EVENT_STATUS, String(date().getTime()))
  const checked = storageGet(MMKV_TIME_LAST_CHECKED_EVENT_STATUS)
  if (!checked) noteTime()
  // The clock may have been wrong at the last check.
  if (!checked || Math.abs(date().getTime() - Number(checked)) <= FOUR_HOURS) return { eventClosed: false }

  const answer = await readJsonEvent({
    ...thisDevice,
    env,
    eventID: eventID ?? '',
    accessKey: eventAccessKey ?? '',
    testing: isTestingEvent,
  })
  const eventClosed = answer === 'event closed'
  if (!eventClosed) noteTime()
  return { eventClosed }
}
