import { expect, test } from 'vitest'
import { defaultPreferences } from '../../core/preferences.ts'
import { countWrongCode, isPasscode } from './checkPasscode.ts'

test.each([
  ['12345', 12345, true],
  ['12345', '12345', true],
  ['01234', 1234, true],
  ['01234', '01234', true],
  ['00000', '00000', true],
  ['00000', 0, false],
  ['00000', null, false],
  ['00000', '', false],
  ['00000', ' ', false],
  ['00016', '0x10', false],
  ['12345', 54321, false],
])('%s against %j', (digits, passcode, right) => {
  expect(isPasscode(digits, passcode)).toBe(right)
})

test('the sixth wrong code in a row closes the keypad, and so does each one after it', () => {
  const wait = (passwordAttemps: number) =>
    countWrongCode({ ...defaultPreferences, passwordAttemps }).passwordAttemptBlockedTime
  expect([0, 4, 5, 6, 40].map(wait)).toEqual([undefined, undefined, 10, 10, 10])
})
