/*
 * Checks that the steps read as whole sentences, that the cards are numbered, and that two quick
 * taps on the help buttons open a single link. The clock is stopped and moved by hand, so the
 * pause between taps is exact.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { pass, setSpeed } from '../../../core/clock.ts'
import { config } from '../../../platform/config.ts'
import { open } from '../../../platform/internet/links.ts'
import { SolvaneModal } from './SolvaneModal.tsx'

vi.mock('../../../platform/internet/links.ts', { spy: true })

test('the operator reads what to plug in, and finds help, one page at a time', async () => {
  vi.mocked(open).mockResolvedValue(true)
  // At speed 0 the time of the tap guard doesn't run out by itself, however slow the browser is.
  setSpeed(0)
  await render(<SolvaneModal pageKey="mirror_booth_connect" pageTitle="Connect to Solvane" />)
  const lines = page.getByRole('listitem')
  // Counted from 0 across all cards: the first has four steps, 0 to 3, so 6 is the third step of
  // the second card.
  await expect.element(lines.nth(6)).toHaveTextContent('Scroll to USB Debugging, toggle it on, and tap OK to confirm')
  await expect.element(page.getByRole('heading', { name: '5 Setup from Android to Solvane' })).toBeVisible()

  await page.getByRole('button', { name: 'Not working?' }).click()
  const meeting = page.getByRole('button', { name: 'Schedule 1-on-1 meeting' })
  const articles = page.getByRole('button', { name: 'Go to Knowledge Base' })
  await meeting.click()
  await articles.click()
  // Both taps fell within the same 1000 ms, so the second was dropped although it was on another
  // button.
  expect(vi.mocked(open).mock.calls).toEqual([[config.MEETING_URL]])
  await pass(1000)
  await articles.click()
  expect(open).toHaveBeenLastCalledWith(config.KNOWLEDGE_BASE_URL)
  // Opening a link leaves the sheet open.
  await expect.element(meeting).toBeVisible()
})
