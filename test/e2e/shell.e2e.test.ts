// What the page does when its host dies, and when another page becomes the booth.
import { readdir } from 'node:fs/promises'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { type Booth, openBooth } from '../booth.ts'
import { lookFirst, openWedding, tapRow } from '../guests.ts'
import { findPrograms } from '../programs.ts'

let booth: Booth

beforeEach(async () => {
  booth = await openBooth()
  await booth.page.getByRole('heading').first().waitFor()
  return booth.close
})

test('says that the host is gone, and starts afresh with the next one', async () => {
  const { page } = booth
  await page.evaluate(() => Object.assign(window, { old: true }))
  await booth.killHost()
  await page.getByText('Reconnecting').waitFor()
  await booth.startHost()
  await page.waitForFunction(() => !('old' in window))
  await page.getByRole('heading').first().waitFor()
  await expect.poll(() => page.getByText('Reconnecting').count()).toBe(0)
})

test('shows web pages in a window, and a button that closes it', async () => {
  const { page } = booth
  await page.getByRole('button', { name: 'Need help?' }).click()
  const [shown] = await Promise.all([page.waitForEvent('popup'), page.getByRole('button', { name: 'Open' }).click()])
  await shown.waitForURL(/support/)
  // It can't lead the booth elsewhere.
  await expect(shown.evaluate(() => opener.top.location.replace('about:blank'))).rejects.toThrow('permission')
  const closed = shown.waitForEvent('close')
  await page.getByText('Close', { exact: true }).click()
  await closed
  await page.getByRole('button', { name: 'Need help?' }).click()
})

test('gives way to a newer page until somebody wants it back', async () => {
  const { page } = booth
  const newer = await booth.openPage()
  await page.getByRole('button', { name: 'Use it here' }).click()
  await newer.getByText('open in another window').waitFor()
  await expect.poll(() => page.getByText('open in another window').count()).toBe(0)
})

test.each([
  { end: 'host', kill: async () => booth.killHost().then(booth.startHost) },
  { end: 'page', kill: () => booth.crashPage() },
])('nothing is left of a hidden web page when its $end dies', async ({ kill }) => {
  const { page } = booth
  const hidden = join(booth.data, 'unfinished')
  await booth.cloud.fail('pages', { silent: true })
  await openWedding(booth)
  await tapRow(page, 'Settings')
  await tapRow(page, 'Advanced tools')
  await tapRow(page, 'Network speed test')
  await lookFirst(page)
  await tapRow(page, 'Test Network Speed')
  await expect.poll(() => booth.cloud.calls('pages')).not.toEqual([])
  expect(await findPrograms(hidden)).not.toEqual([])
  await kill()
  await expect.poll(() => findPrograms(hidden)).toEqual([])
  await expect.poll(() => readdir(hidden)).toEqual([])
})
