/*
 * Follows errors from logError to the test cloud, where they arrive as calls to 'crashes'. Reports
 * travel asynchronously, so the tests poll for them, and those that expect silence log one more
 * error and wait for that one first.
 */
import { expect, test } from 'vitest'
import { deviceInfo } from '../platform/device.ts'
import { cloud } from '../test/cloud.ts'
import { logError } from './errors.ts'
import { push, reset } from './navigation.ts'

type Report = { message: string; times: number }
/**
 * Reports of other tests may be in the same list, so they are told apart by message.
 */
const readReports = async (message: string) =>
  (await cloud.calls('crashes')).map(({ body }) => body as Report).filter((report) => report.message === message)

test('the maker learns what failed, where, and after which screens', async () => {
  reset('Main')
  push('Search')
  logError(new TypeError('it broke'))
  await expect
    .poll(() => readReports('it broke'))
    .toEqual([
      {
        name: 'TypeError',
        message: 'it broke',
        stack: expect.stringMatching(/^at errors\.node\.test\.ts:\d+:\d+\n/),
        times: 1,
        version: deviceInfo.version,
        route: 'Search',
        before: 'Landingscreen, Main',
      },
    ])
})

test('a page lists the newest error first', async () => {
  for (const message of ['an older one', 'a newer one']) {
    logError(new Error(message))
    // Waiting for each report before the next error is logged settles which one is older.
    await expect.poll(() => readReports(message)).toHaveLength(1)
  }
  const page = await (await fetch(`${cloud.address}/crashes/`)).text()
  expect(page.match(/an older one|a newer one/g)).toEqual(['a newer one', 'an older one'])
})

test('what Chromium says when sizes change while it draws is no error', async () => {
  const harmless = 'ResizeObserver loop completed with undelivered notifications.'
  logError(harmless)
  logError('the next one')
  await expect.poll(() => readReports('the next one')).toHaveLength(1)
  expect(await readReports(harmless)).toEqual([])
})

test('an error that comes with each frame is reported ever more rarely, whomever it meets', async () => {
  // The messages differ only in their number, which the report replaces with '…', so all 1000
  // count as one error. It is reported whenever its count reaches a power of two: ten times up to
  // 512, as 1024 is never reached.
  for (let frame = 1; frame <= 1000; frame++) logError(new Error(`no picture: ${frame}.jpg`))
  logError(new Error('the last one'))
  await expect.poll(() => readReports('the last one')).toHaveLength(1)
  const times = (await readReports('no picture…')).map((report) => report.times)
  // Sorted by number, since the default order would compare the counts as text and put 128 before
  // 16.
  expect(times.sort((one, other) => one - other)).toEqual([1, 2, 4, 8, 16, 32, 64, 128, 256, 512])
})

test('errors that differ each time come to an end, too, and a service that fails costs nothing', async () => {
  await cloud.fail('crashes', { status: 500 })
  await cloud.forget('crashes')
  const letters = 'abcdefghijklmnopqrstuvwxyz'
  // Two letters give 26 × 26 = 676 messages without a digit, so they can't be taken for one error
  // as above. Only a limit on the reports as a whole keeps the calls at 100 or fewer.
  for (const one of letters) for (const other of letters) logError(new Error(one + other))
  await expect.poll(async () => (await cloud.calls('crashes')).length).toBeGreaterThan(90)
  expect((await cloud.calls('crashes')).length).toBeLessThanOrEqual(100)
})
