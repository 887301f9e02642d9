import { getCurrentLanguage } from './language.ts'
import { tables } from './tables.ts'

type Country = { value: string; label: string }

/** Countries, given by their codes, as the booth's language calls and sorts them. The browser knows all their names. */
export function nameCountries(countries: readonly Country[]): Country[] {
  const current = getCurrentLanguage()
  const language = tables.has(current) ? current : 'en'
  const names = new Intl.DisplayNames(language, { type: 'region' })
  return countries
    .map(({ value, label }) => ({ value, label: (/^[A-Z]{2}$/.test(value) && names.of(value)) || label }))
    .sort((one, other) => one.label.localeCompare(other.label, language))
}
