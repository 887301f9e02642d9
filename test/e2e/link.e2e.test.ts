// What the page makes of links that come while it runs. `start.e2e.test.ts` shows how they get there.
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { openScanner, openWedding, readNotices } from '../guests.ts'

const link = 'https://example.org/?info=300101-key&version=1&env=prod'
let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

/**
 * Looks the dialog up by role, which passes over whatever is hidden from assistive technology. The
 * plain `[role=dialog]` selector used below finds hidden dialogs as well, and the difference
 * between the two tells a choice that waits below the scanner from one that is shown.
 */
const choice = () => booth.page.getByRole('dialog', { name: 'Activate event' })

test('a link opens the choice, once and also below the scanner', async () => {
  const { page } = booth
  await openScanner(page)
  await page.getByRole('button', { name: 'Load from gallery' }).waitFor()
  // No dialog may be left before the link comes, or the wait for an attached one would be met by
  // the wrong dialog.
  await expect.poll(() => page.locator('[role=dialog]').count()).toBe(0)
  booth.openLink(link)
  await page.locator('[role=dialog]').waitFor({ state: 'attached' })
  expect(await choice().count()).toBe(0)
  await page.keyboard.press('Escape')
  await choice().getByRole('button', { name: 'Test Event' }).waitFor()

  await page.reload()
  // A trial click only checks that the button could be clicked, with nothing lying over it, and
  // presses nothing.
  await page.getByRole('button', { name: 'Vediz Izuru' }).click({ trial: true })
  expect(await choice().count()).toBe(0)
})

test('a link that comes with an event loaded does not wait for its end', async () => {
  const { page } = booth
  await openWedding(booth)
  await page.reload()
  await readNotices(page)
  booth.openLink(link)
  await page.getByRole('button', { name: 'Settings' }).click()
  await page.getByRole('button', { name: 'Exit Test Event' }).click()
  await page.getByRole('button', { name: 'Vediz Izuru' }).click({ trial: true })
  expect(await choice().count()).toBe(0)
})
