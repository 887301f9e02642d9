import { parsePhoneNumberFromString } from 'libphonenumber-js/min/es6'

/**
 * The number as the whole world dials it. Guests type it as they do at home, mostly with a 0 before it; only in some
 * countries, such as Italy, that 0 belongs to it.
 */
export function toInternational(phone: string) {
  // Scanned codes bring some numbers with two.
  const number = phone.replace('++', '+')
  return parsePhoneNumberFromString(number)?.number ?? number
}
