import { date } from '../clock.ts'
import { twoDigits } from './numbers.ts'

/** The local date and time, such as "2024-3-5 9:7:3". */
export function getDateString() {
  const now = date()
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join('-')
  return `${day} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(':')}`
}

/** The local date and time in names of files: "20240305" and "090703.004". */
export function getFileTime() {
  const now = date()
  const join = (...parts: number[]) => parts.map(twoDigits).join('')
  return {
    day: join(now.getFullYear(), now.getMonth() + 1, now.getDate()),
    clock: `${join(now.getHours(), now.getMinutes(), now.getSeconds())}.${String(now.getMilliseconds()).padStart(3, '0')}`,
  }
}

/** The local time, such as "07:30". */
export function getTimeString() {
  const now = date()
  return `${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}`
}

/** Two digits of hours and two of minutes, whatever stands between them. */
export const isTimeString = (text: string | null | undefined): text is string =>
  /^([01]\d|2[0-4])\D[0-5]\d$/.test(text ?? '')
