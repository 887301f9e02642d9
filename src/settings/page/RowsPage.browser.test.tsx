/*
 * Runs a whole settings page in the browser, from the tap on a row to the stored preference.
 * Before each test the preferences get a small settings tree with one page, `menu_sessions`, and
 * the clock is set to speed 0, so that the tests move time on themselves with `pass`. That makes
 * the delay of a tap and the guards against double taps exact to the millisecond. The later tests
 * cover the search that led to the page, and an event that has no tree.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../core/clock.ts'
import { defaultPreferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import type { EventDataNode } from '../../core/records.ts'
import { RowsPage } from './RowsPage.tsx'

/**
 * These give the wheel its range from 0 to 10, and the row the "secs" behind its number.
 */
const limits = [
  { key: 'min', default: '0' },
  { key: 'max', default: '10' },
  { key: 'measure', default: 'secs' },
]
/**
 * The last two rows are there to fail: no editor is known for the kind `hologram`, and the choices
 * of the listbox are JSON that breaks off, so neither has a sheet to open.
 */
const rows: EventDataNode[] = [
  { key: 'countdown', option: 'title', title: 'Countdown' },
  { key: 'countdown_photos', option: 'dialpicker', title: 'Countdown Photos', value: 3, detail: limits },
  { key: 'beep_sounds', option: 'toggle', title: 'Beep sounds', default: 'false' },
  { key: 'screen_flash', option: 'toggle', title: 'Screen flash', default: 'false' },
  { key: 'liveview_bg', option: 'hologram', title: 'Hologram' },
  { key: 'use_overlay_from_function', option: 'listbox', title: 'Overlay', detail: [{ key: 'values', values: '{' }] },
]

const row = (name: RegExp) => page.getByRole('button', { name })
const beeps = page.getByRole('switch', { name: 'Beep sounds' })

/** The row reacts a moment after the tap. */
async function tap(element: ReturnType<typeof row>) {
  ;(element.element() as HTMLElement).click()
  // As long as a row waits before it reports the tap. With less, nothing would have happened yet.
  await pass(200)
}

beforeEach(() => {
  setSpeed(0)
  updatePreferences({ ...defaultPreferences, eventID: 1, eventData: [{ key: 'menu_sessions', childs: rows }] })
})

test('an operator turns a wheel, and the row shows the new value', async () => {
  await render(<RowsPage pageKey="menu_sessions" pageTitle="Sessions" />)
  await tap(row(/Countdown Photos/))
  await page.getByRole('dialog').getByRole('button', { name: '4', exact: true }).click()
  await expect
    .element(page.getByRole('dialog').getByRole('button', { name: '4', exact: true }))
    .toHaveAttribute('aria-current', 'true')
  await page.getByRole('button', { name: 'Confirm' }).click()
  await expect.element(row(/Countdown Photos/)).toHaveTextContent('4 secs')
  // The wheel offers texts, but what is stored has to be a number.
  expect(readPreferences().countdownPhotos).toBe(4)
})

test('each switch follows a quick finger, and a double tap counts once', async () => {
  await render(<RowsPage pageKey="menu_sessions" />)
  const flash = page.getByRole('switch', { name: 'Screen flash' })
  await expect.element(beeps).not.toBeChecked()
  // The taps fall at 0, 50, 100 and 150 ms. The second hits the same switch within its guard of
  // 1000 ms and is dropped, while the other switch and the wheel's row have guards of their own.
  for (const element of [beeps, beeps, flash, row(/Countdown Photos/)]) {
    ;(element.element() as HTMLElement).click()
    await pass(50)
  }
  // The last tap, at 150 ms, takes effect at 350 ms; this brings the time to 400 ms.
  await pass(200)
  await expect.element(beeps).toBeChecked()
  await expect.element(flash).toBeChecked()
  await expect.element(page.getByRole('dialog', { name: 'Countdown Photos' })).toBeVisible()
})

test('what it does not understand leaves the rest of the page in use', async () => {
  await render(<RowsPage pageKey="menu_sessions" />)
  for (const strange of [/Hologram/, /Overlay/]) {
    await tap(row(strange))
    // The rows that open something share one guard, which has to run out before the next of them
    // can be tapped.
    await pass(1000)
  }
  await tap(beeps)
  await expect.element(beeps).toBeChecked()
})

test('a search leaves the row that it led to, until the operator searches for something else', async () => {
  await render(<RowsPage pageKey="menu_sessions" search={{ key: 'beep_sounds', title: 'Beep sounds' }} />)
  await expect.element(beeps).toBeVisible()
  expect(row(/Countdown Photos/).query()).toBeNull()
  await page.getByRole('button', { name: 'Search' }).click()
  // A term other than the title that led here drops the key, so the rows' texts are searched,
  // whatever the case of the letters.
  await page.getByRole('textbox').fill('COUNT')
  await expect.element(row(/Countdown Photos/)).toBeVisible()
  await page.getByRole('textbox').fill('parrot')
  await expect.element(page.getByText('0 results found')).toBeVisible()
})

test('whoever closes the search that led here sees all rows again', async () => {
  await render(<RowsPage pageKey="menu_sessions" search={{ key: 'beep_sounds', title: 'Beep sounds' }} />)
  await page.getByRole('button', { name: 'Search' }).click()
  // Opening the search field doesn't change the term, so the filter still holds.
  expect(row(/Countdown Photos/).query()).toBeNull()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect.element(row(/Countdown Photos/)).toBeVisible()
  await expect.element(beeps).toBeVisible()
})

test('a search that has found the page itself opens it whole', async () => {
  // The key names no row or section of this page, so the search is let go and its title doesn't
  // reach the field.
  await render(<RowsPage pageKey="menu_sessions" search={{ key: 'menu_sessions', title: 'Countdown' }} />)
  await expect.element(beeps).toBeVisible()
  await page.getByRole('button', { name: 'Search' }).click()
  await expect.element(page.getByRole('textbox')).toHaveValue('')
})

test('an event without a settings tree has the rows that ship with the booth', async () => {
  // With no tree, the values come from the preferences, and `withoutTree` says which of the
  // shipped rows appear.
  updatePreferences({ eventData: null, countdownPhotos: 5, beepSounds: true })
  await render(<RowsPage pageKey="menu_sessions" withoutTree={['countdown_photos', 'beep_sounds']} />)
  await expect.element(row(/Countdown Photos/)).toHaveTextContent('5 secs')
  await tap(beeps)
  await expect.element(beeps).not.toBeChecked()
  expect(row(/GIF/).query()).toBeNull()
})
