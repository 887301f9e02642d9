// Dates of news. Only the month's name is in the booth's language, not the order of the parts.
import { twoDigits } from '../../core/values/numbers.ts'
import { capitalize } from '../../core/values/texts.ts'
import { getCurrentLanguage } from '../../i18n/language.ts'

/** "September 1, 2026 · 9:05 AM" */
export const writeTime = (text: string) =>
  write(text, (time) => {
    const hours = time.getHours()
    const clock = `${hours % 12 || 12}:${twoDigits(time.getMinutes())} ${hours < 12 ? 'AM' : 'PM'}`
    return `${nameMonth(time, 'long')} ${time.getDate()}, ${time.getFullYear()} · ${clock}`
  })

/** "01 Sep 2026" */
export const writeDay = (text: string) =>
  write(text, (time) => `${twoDigits(time.getDate())} ${nameMonth(time, 'short')} ${time.getFullYear()}`)

/** Nothing for a text that is no date. */
function write(text: string, form: (time: Date) => string) {
  const time = new Date(text)
  return Number.isNaN(time.getTime()) ? '' : form(time)
}

/** Alone, since some languages put words between the parts of a date. */
const nameMonth = (time: Date, length: 'long' | 'short') =>
  capitalize(new Intl.DateTimeFormat(getCurrentLanguage(), { month: length }).format(time))
