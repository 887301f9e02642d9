/*
 * Runs the session settings page in a browser with a small settings tree and a clock that moves
 * only when told to. The tests go through the lock's switch, sheet, PIN pad and time wheel, then
 * compare the three stored lock values, and the last one checks the overlay list. Each begins with
 * open, which sets the date and preferences before it renders.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setDate, setSpeed } from '../../core/clock.ts'
import { type Preferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import { pressBackKey } from '../../shell/navigation.ts'
import { SessionSettings } from './SessionSettings.tsx'

/**
 * The overlay's choices are written with capitals on purpose: the page stores them in small
 * letters.
 */
const childs = [
  { key: 'idle_lock_screen', option: 'toggle', title: 'Idle lock' },
  { key: 'idle_lock_screen_start_time', option: 'input', title: 'Start' },
  {
    key: 'use_overlay_from_function',
    option: 'listbox',
    title: 'Overlay',
    detail: [{ key: 'values', values: '{"Photo":"Photo","GIF":"GIF"}' }],
  },
]
/**
 * Locators search again at each use, so these can be shared before anything is rendered.
 */
const lock = page.getByRole('switch', { name: 'Idle lock' })
const sheet = page.getByRole('dialog', { name: 'Set Lock Screen' })
const button = (name: string | RegExp) => page.getByRole('button', { name })
const stored = () => {
  const { idleLockScreen, idleLockScreenPin, idleLockScreenStartTime } = readPreferences()
  return [idleLockScreen, idleLockScreenPin, idleLockScreenStartTime]
}

/** The row reacts a moment after the tap. */
async function tap(row: ReturnType<typeof button>) {
  await row.click()
  await pass(1000)
}

async function open(settings: Partial<Preferences> = {}) {
  setSpeed(0)
  // With no time stored, the wheel starts from this one, 16:05. Settings given by a test come last
  // and win.
  setDate('2024-06-07T16:05:00')
  updatePreferences({ eventID: 1, eventData: [{ key: 'menu_sessions', childs }], ...settings })
  await render(<SessionSettings pageKey="menu_sessions" />)
}

beforeEach(() => page.viewport(800, 1280))

test('a PIN and a start time close the booth, and the switch opens it', async () => {
  await open()
  await tap(lock)
  await expect.element(sheet).toHaveTextContent('Tap to set the hour')
  await button(/^Unlock PIN \(min/).click()
  // Neither the sheet nor the page beneath hears the keys.
  await userEvent.keyboard('0123{Tab}{Tab}{Tab}')
  expect(sheet.element().contains(document.activeElement)).toBe(false)
  // Going back closes just the pad, and the four digits typed so far are dropped.
  pressBackKey()
  await expect.element(sheet).toBeVisible()
  await button(/^Unlock PIN \(min/).click()
  await userEvent.keyboard('01234')
  await page.getByRole('dialog', { name: 'PIN' }).getByRole('button', { name: 'Done' }).click()
  await button('Done').click()
  // A PIN without a start time isn't enough, so nothing has been stored yet.
  expect(stored()).toEqual([false, null, null])

  await button(/^Event start time/).click()
  // 17 is both an hour and a minute, and the hours come first.
  const hour = page.getByRole('dialog', { name: 'Event start time' }).getByRole('button', { name: '17' }).first()
  await hour.click()
  await expect.element(hour).toHaveAttribute('aria-current', 'true')
  await button('Confirm').click()
  // Only the hour was changed. The minutes are still those of 16:05.
  await expect.element(sheet).toHaveTextContent('17:05')
  await button('Done').click()
  expect(stored()).toEqual([true, '01234', '17:05'])

  await pass(1000)
  await tap(lock)
  // Switching off writes the switch alone, so PIN and time are there for the next time.
  expect(stored()).toEqual([false, '01234', '17:05'])
})

test('what was stored closes the booth again, and a reset forgets it', async () => {
  await open({ idleLockScreenPin: '0123', idleLockScreenStartTime: '07:30' })
  await tap(lock)
  await expect.element(sheet).toHaveTextContent('07:30')
  // The sheet must not show the PIN's digits.
  await expect.element(sheet).not.toHaveTextContent('0123')
  await button('Done').click()
  expect(stored()).toEqual([true, '0123', '07:30'])

  await pass(1000)
  // The row of the start time opens the same sheet as the switch.
  await tap(button(/^Start/))
  await button('Reset').click()
  expect(stored()).toEqual([false, '', '00:00'])
})

// With nothing stored the list stands on its first choice, "Photo", saved as photo. A stored gif
// finds "GIF" regardless of capitals.
test.each([
  ['the first choice when there is none', null, 'photo'],
  ['the one that is stored', 'gif' as Preferences['useOverlayFromFunction'], 'gif'],
])('whoever confirms the overlay at once gets %s', async (_, useOverlayFromFunction, confirmed) => {
  await open({ useOverlayFromFunction })
  await tap(button(/^Overlay/))
  await button('Confirm').click()
  await expect.poll(() => readPreferences().useOverlayFromFunction).toBe(confirmed)
})
