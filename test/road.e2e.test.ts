// A guest's whole way, from a booth without an event to the picture behind the link in the message.
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from './booth.ts'
import { askByEmail, awaitResult, openLink, openWedding, readNotices, readOutbox, startPhotos } from './guests.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth({ speed: 4 })
  return booth.close
})

test('four photos become a strip, which its guest finds behind the link in the message', async () => {
  const { page } = booth
  await openWedding(booth)
  await startPhotos(page, 'strip')
  const name = await awaitResult(page)
  await askByEmail(page, 'rosa@example.com')
  // They don't stay for long: the page itself looks out for them.
  const thanks = page.waitForFunction(() => document.body.textContent?.includes('Thanks!'))
  await page.getByRole('button', { name: 'Confirm' }).click()
  await thanks
  await readNotices(page)

  await expect.poll(() => readOutbox(booth)).toMatchObject([{ to: 'rosa@example.com' }])
  const [message] = await readOutbox(booth)
  if (!message) return
  const { name: linked, content } = await openLink(message)
  expect(linked).toBe(name)
  expect(content.equals(await readFile(join(booth.data, 'files/gallery', name)))).toBe(true)
})
