/*
 * Checks the lock's three pure functions with fixed times in place of a running clock. A row gives
 * the moment the lock began and the present one, so clock changes and restarts are mere pairs of
 * times.
 */
import { expect, test } from 'vitest'
import { formatSeconds, getSecondsLeft, isLocked } from './lockTimes.ts'

/**
 * Texts without a zone are read as local time, and `getSecondsLeft` sets local hours too, so the
 * zone of the machine makes no difference.
 */
const at = (text: string) => new Date(text).getTime()
const hours = (count: number) => Math.round(count * 3600)

// With a lock from 14:00 and the clock at 19:40, the search starts at 14:00, finds 18:30 already
// past, and 0 is left. A lock from the day before is searched from six hours back, 10:30, which
// finds today's 18:30.
test.each([
  ['to the second', '2024-06-07T18:29:00', '2024-06-07T18:29:00', 60],
  ['with a start time that has just passed', '2024-06-07T18:30:20', '2024-06-07T18:30:20', hours(24) - 20],
  ['with the present second', '2024-06-07T18:30:00', '2024-06-07T18:30:00', hours(24)],
  ['over midnight', '2024-06-07T20:00:00', '2024-06-08T01:30:00', hours(17)],
  ['when the clock is set to the right time', '2024-06-01T09:12:00', '2024-06-07T18:00:00', hours(0.5)],
  ['when that skips the start time', '2024-06-07T17:05:00', '2024-06-07T18:32:00', 0],
  ['when the booth was off at the start time', '2024-06-07T14:00:00', '2024-06-07T19:40:00', 0],
  ['when it was locked the day before', '2024-06-06T14:00:00', '2024-06-07T16:30:00', hours(2)],
])('it waits for half past six %s', (_, since, date, seconds) => {
  expect(getSecondsLeft('18:30', at(since), at(date))).toBe(seconds)
})

// The separator may vary because the hours and minutes are cut out by position. "8:30" has its
// colon where the second digit belongs.
test.each([
  ['18:30', true],
  ['18.30', true],
  ['00:00', true],
  ['ab:cd', false],
  ['99:99', false],
  ['8:30', false],
  ['', false],
  [null, false],
])('the start time %j closes the booth: %s', (idleLockScreenStartTime, locked) => {
  expect(isLocked({ idleLockScreen: true, idleLockScreenPin: '1234', idleLockScreenStartTime })).toBe(locked)
})

test('a lock needs its PIN and its switch', () => {
  expect(isLocked({ idleLockScreen: true, idleLockScreenPin: '', idleLockScreenStartTime: '18:30' })).toBe(false)
  expect(isLocked({ idleLockScreen: false, idleLockScreenPin: '1234', idleLockScreenStartTime: '18:30' })).toBe(false)
})

// Hours aren't wrapped at 24, since a lock set exactly at the start time waits a whole day.
test.each([
  [86400, '24:00:00'],
  [3723, '01:02:03'],
  [59, '00:00:59'],
])('%i seconds are %s', (seconds, text) => expect(formatSeconds(seconds)).toBe(text))
