// The countries that guests can pick for their phone numbers.
import { simplify } from '../../core/values/texts.ts'
import { nameCountries } from '../../i18n/countries.ts'
import { type CountryDialCode, CountryDialCodes } from '../../queue/messages/countryDialCodes.ts'

/** Numbers there begin with one of several codes, and only their owner knows which. */
export const sharedCodes: Readonly<Record<string, readonly string[]>> = {
  '+1849': ['+1809', '+1829', '+1849'],
  '+1876': ['+1876', '+1658'],
}

export const findCountry = (code: string | null | undefined): CountryDialCode | undefined =>
  CountryDialCodes.find((country) => country.code === code)

/** Events in Puerto Rico count as American. */
export const findEventCountry = (code: string | null | undefined) => findCountry(code === 'PR' ? 'US' : code)

const byName = CountryDialCodes.map(({ name, code }) => ({ label: name, value: code }))

/** What many guests call a country in place of its name. */
const otherNames: Readonly<Record<string, string>> = {
  AE: 'UAE',
  CI: 'Ivory Coast',
  CZ: 'Czech Republic',
  GB: 'UK, Great Britain, England, Scotland, Wales',
  NL: 'Holland',
  TR: 'Turkey',
  US: 'USA, America',
}

/** In the language that most people speak there. */
function nameAtHome(code: string) {
  const { language } = new Intl.Locale(`und-${code}`).maximize()
  return new Intl.DisplayNames(language, { type: 'region' }).of(code)
}

/** By which guests from anywhere may look for a country, by its code: once somebody looks for one. */
let names: Map<string, string> | undefined

const listNames = () =>
  new Map(CountryDialCodes.map(({ code, name }) => [code, [name, nameAtHome(code), otherNames[code]].join()]))

/**
 * As the booth's language calls and sorts them. Guests from elsewhere may look for the English name, or for their own. Two
 * letters may be a country's own, as in "ES", and then mean that one alone.
 */
export function searchCountries(term: string) {
  const countries = nameCountries(byName).map(({ label, value }) => {
    const { flag, dial_code } = findCountry(value) ?? {}
    return { label: `${flag} ${label} (${dial_code})`, value }
  })
  const exact = countries.find(({ value }) => value.toLowerCase() === term.toLowerCase())
  if (exact) return [exact]
  const wanted = simplify(term.trim())
  if (!wanted) return countries
  names ??= listNames()
  return countries.filter(({ label, value }) => simplify(`${label} ${names?.get(value)}`).includes(wanted))
}
