/*
 * Runs the lock screen in a browser against a clock that the tests set and move themselves. They
 * cover both ways out, the start time and the PIN, and check that the lock's preferences are
 * cleared afterwards. The clock is also set forward, set back and carried across a reload.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setDate, setSpeed } from '../../../core/clock.ts'
import { defaultPreferences, readPreferences, setPreferences } from '../../../core/preferences.ts'
import { LockScreen } from './LockScreen.tsx'

const closed = page.getByText('Sorry, we are closed')
const unlock = page.getByRole('button', { name: 'Unlock PIN' })
const message = page.getByRole('status')
const ended = { idleLockScreen: false, idleLockScreenPin: '', idleLockScreenStartTime: '00:00' }

beforeEach(() => {
  // At speed 0 time moves only by pass, so the countdown can be checked to the second.
  setSpeed(0)
  setDate('2024-06-07T18:29:00')
  setPreferences({
    ...defaultPreferences,
    eventID: 7,
    idleLockScreen: true,
    idleLockScreenPin: '0123',
    idleLockScreenStartTime: '18:30',
  })
})

test('the booth opens by itself at the start time', async () => {
  await render(<LockScreen />)
  await expect.element(page.getByText('00:01:00')).toBeVisible()
  await pass(59_000)
  await expect.element(page.getByText('00:00:01')).toBeVisible()
  await pass(1000)
  await expect.element(closed).not.toBeInTheDocument()
  expect(readPreferences()).toMatchObject(ended)
})

test('a clock that is set brings the right time left, or opens the booth when the event has begun', async () => {
  setDate('2024-06-05T03:00:00')
  await render(<LockScreen />)
  await expect.element(page.getByText('15:30:00')).toBeVisible()
  // The next look comes a second later, at 18:00:01, which leaves 29:59 until 18:30.
  setDate('2024-06-07T18:00:00')
  await pass(1000)
  await expect.element(page.getByText('00:29:59')).toBeVisible()
  setDate('2024-06-07T18:32:00')
  await pass(1000)
  await expect.element(closed).not.toBeInTheDocument()
})

test('a clock that was an hour ahead keeps no booth closed once it is right', async () => {
  setDate('2024-06-07T19:29:00')
  await render(<LockScreen />)
  // At 19:29 the start time of that day is over, so the lock counts to 18:30 on the next day.
  await expect.element(page.getByText('23:01:00')).toBeVisible()
  await pass(60_000)
  // The lock has lasted 61 seconds at the next look, 18:30:01. Counted back, it began at 18:29:00,
  // before the start time, so the booth opens.
  setDate('2024-06-07T18:30:00')
  await pass(1000)
  await expect.element(closed).not.toBeInTheDocument()
})

test('a page that was loaded again after the start time opens too', async () => {
  const { unmount } = await render(<LockScreen />)
  await unmount()
  // The beginning stored by the first render, 18:29:00, still counts. A lock begun anew at
  // 18:30:20 would last until the next day.
  setDate('2024-06-07T18:30:20')
  await render(<LockScreen />)
  await expect.element(closed).not.toBeInTheDocument()
})

test('the PIN opens at its last digit, and four wrong ones close the keypad for ten seconds', async () => {
  await render(<LockScreen />)
  await userEvent.keyboard('0123')
  await unlock.click()
  // Seven digits are not yet a full entry, so nothing is said. The eighth makes it the first wrong
  // one.
  await userEvent.keyboard('1230000')
  await expect.element(message).toBeEmptyDOMElement()
  await userEvent.keyboard('0')
  await expect.element(message).toHaveTextContent('Incorrect Passcode. Please retry.')
  await userEvent.keyboard('99999999'.repeat(3))
  await expect.element(message).toHaveTextContent('Please wait 10 secs.')
  await userEvent.keyboard('0123')
  await pass(4000)
  await page.getByRole('button', { name: 'Close' }).click()
  // The wait stands still while the keypad is closed: 10 less the first 4 seconds leaves 6.
  await pass(4000)
  await unlock.click()
  await expect.element(message).toHaveTextContent('Please wait 6 secs.')
  await pass(6000)
  await expect.element(message).toBeEmptyDOMElement()
  await userEvent.keyboard('012')
  await expect.element(message).toBeInTheDocument()
  await page.getByRole('button', { name: '3', exact: true }).click()
  await expect.element(message).not.toBeInTheDocument()
  expect(readPreferences()).toMatchObject(ended)
})
