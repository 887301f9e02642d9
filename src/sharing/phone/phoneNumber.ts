import { parsePhoneNumberFromString } from 'libphonenumber-js/min/es6'

/** What the guest typed, with the dial code. Who has none types the whole number, and the keypad has no "+". */
export const toPhoneNumber = (dialCode: string, digits: string) => digits && `${dialCode || '+'}${digits}`

/**
 * Whether there may be such a phone: each country has lengths of its own, which tell a missing digit, and mostly a dial code
 * that was typed once more. After "+1" there are always ten digits.
 */
export const isPhoneNumber = (number: string) =>
  /^\+(1\d{10}|[2-9]\d+)$/.test(number) && !!parsePhoneNumberFromString(number)?.isPossible()
