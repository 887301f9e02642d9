import countries from './countryDialCodes.json'

export type CountryDialCode = {
  name: string
  /** As an emoji. */
  flag: string
  /** Two capital letters. */
  code: string
  /** Some countries that share "+1" have their area code with it. */
  dial_code: string
  /** Whether an SMS there can come from a name in place of a number. */
  sendername_support: boolean
}

/** Each letter of the code has its own half of a flag. */
const flagOf = (code: string) =>
  String.fromCodePoint(...[...code].map((letter) => 0x1f1e6 + letter.charCodeAt(0) - 'A'.charCodeAt(0)))

/** Sorted by name. */
export const CountryDialCodes: readonly CountryDialCode[] = countries.map((country) => ({
  ...country,
  flag: flagOf(country.code),
}))
