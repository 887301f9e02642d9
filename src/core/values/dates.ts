import { date } from '../clock.ts'
import { twoDigits } from './numbers.ts'

/** The local date and time, such as "2024-3-5 9:7:3". */
export function getDateString() {
  const now = date()
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join('-')
  return `${day} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(':')}`
}

const DAY = 86_400_000

/** The last time in a name, in milliseconds of local time. */
let last = 0

/**
 * The local date and time in names of files: "20240305" and "090703.004". Lists show the newest first by them, so they go on
 * when the clock is set back by some hours: at the end of summer time, or because it was wrong.
 */
export function getFileTime() {
  const now = date()
  const local = now.getTime() - now.getTimezoneOffset() * 60_000
  last = local < last && last - local < DAY ? last + 1 : local
  const [day = '', clock = ''] = new Date(last).toISOString().replace(/[-:Z]/g, '').split('T')
  return { day, clock }
}

/** The local time, such as "07:30". */
export function getTimeString() {
  const now = date()
  return `${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}`
}

/** Two digits of hours and two of minutes, whatever stands between them. */
export const isTimeString = (text: string | null | undefined): text is string =>
  /^([01]\d|2[0-4])\D[0-5]\d$/.test(text ?? '')
