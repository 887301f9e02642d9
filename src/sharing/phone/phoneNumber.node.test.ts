import { expect, test } from 'vitest'
import { isPhoneNumber, toPhoneNumber } from './phoneNumber.ts'

test.each([
  [true, '+1', '2025550143'],
  [true, '+1849', '5550143'],
  [true, '+34', '600000001'],
  [true, '+49', '01701234567'],
  [true, '+44', '07700900123'],
  [true, '+683', '4002'],
  [true, '', '34600000001'],
  [false, '+1', '202555014'],
  [false, '+1', '12025550143'],
  [false, '+34', '60000000'],
  [false, '+34', '34600000001'],
  [false, '+34', '600000001600000001'],
  [false, '', '0034600000001'],
])('%s: there is a phone %s %s', (exists, code, digits) => {
  expect(isPhoneNumber(toPhoneNumber(code, digits))).toBe(exists)
})
