import { expect, test } from 'vitest'
import { openBooth } from '../booth.ts'
import { openScanner } from '../guests.ts'

test('people keep their time at a booth whose clock runs fast', async () => {
  const booth = await openBooth({ speed: 60 })
  const { page } = booth
  await openScanner(page)
  await page.getByRole('button', { name: 'Load from gallery' }).click()
  const picker = page.locator('[data-route=FilePicker]')
  await picker.waitFor()
  await page.waitForTimeout(1500)
  expect(await picker.count()).toBe(1)
  await booth.close()
})
