import { date } from './clock.ts'

/** The local date and time, such as "2024-3-5 9:7:3". */
export function getDateString() {
  const now = date()
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join('-')
  return `${day} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(':')}`
}
