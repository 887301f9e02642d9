import type { Preferences } from '../core/preferences.ts'
import { isTimeString } from '../core/values/dates.ts'
import { twoDigits } from '../core/values/numbers.ts'

type Lock = Pick<Preferences, 'idleLockScreen' | 'idleLockScreenPin' | 'idleLockScreenStartTime'>

/** Whether the booth is closed until the event begins. A time that nobody can read would never come, and closes nothing. */
export const isLocked = ({ idleLockScreen, idleLockScreenPin, idleLockScreenStartTime }: Lock) =>
  idleLockScreen && !!idleLockScreenPin && isTimeString(idleLockScreenStartTime)

/** An event that began longer ago is over: a lock that was set the day before waits for the next one. */
const EVENT = 6 * 60 * 60 * 1000

/**
 * Seconds until the booth opens, worked out anew from the clock each time: small PCs get the right time minutes after their
 * start. When the event began while the clock was wrong or the booth was off, nothing is left; a lock that began after
 * the start time waits for the next day. `since` and `date` are in milliseconds.
 */
export function getSecondsLeft(startTime: string, since: number, date: number) {
  const from = Math.max(since, date - EVENT)
  const start = new Date(from)
  start.setHours(Number(startTime.slice(0, 2)), Number(startTime.slice(3)), 0, 0)
  if (start.getTime() <= from) start.setDate(start.getDate() + 1)
  return Math.max(0, Math.ceil((start.getTime() - date) / 1000))
}

/** Such as "01:02:03". */
export const formatSeconds = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map((part) => twoDigits(Math.floor(part))).join(':')
