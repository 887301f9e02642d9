// The countries that guests can pick for their phone numbers.
import { simplify } from '../../core/values/texts.ts'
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

const options = CountryDialCodes.map(({ name, flag, code, dial_code }) => ({
  label: `${flag} ${name} (${dial_code})`,
  value: code,
}))

/** Two letters may be a country's own, as in "ES", and then mean that one alone. */
export function searchCountries(term: string) {
  const wanted = term.toLowerCase()
  const exact = options.find(({ value }) => value.toLowerCase() === wanted)
  return exact ? [exact] : options.filter(({ label }) => simplify(label).includes(simplify(term)))
}
