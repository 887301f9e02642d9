// Host and page, killed while they write. What the store has promised must be on the disk, whoever dies.
import { join } from 'node:path'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { openStore } from '../../host/store.ts'
import { type Booth, openBooth } from '../booth.ts'
import { buildPage } from '../buildPage.ts'

const secret = 'test'
let pageFolder: string
let booth: Booth
/** What this booth's page was promised. An older one may still call. */
let confirmed: { count: number }

beforeAll(async () => {
  pageFolder = await buildPage('counter')
})
beforeEach(async () => {
  const promised = { count: 0 }
  confirmed = promised
  booth = await openBooth({ pageFolder, settings: { MMKV_SETTINGS_KEY: secret }, open: false })
  await booth.context.exposeFunction('confirmCount', (count: number) => {
    promised.count = Math.max(promised.count, count)
  })
  await booth.openPage()
  return booth.close
})

const kills = Array.from({ length: Number(process.env.KILLS ?? 5) }, (_, index) => ({
  victim: index % 2 ? 'page' : 'host',
  // Spread evenly, and the same in every run.
  after: 100 + ((index * 0.618) % 1) * 400,
}))

test('a kill at any moment loses nothing that was promised', { timeout: 120_000 + kills.length * 3000 }, async () => {
  for (const { victim, after } of kills) {
    const before = confirmed.count
    await expect.poll(() => confirmed.count).toBeGreaterThan(before)
    await booth.page.waitForTimeout(after)
    await (victim === 'host' ? booth.killHost() : booth.crashPage())
    const { count } = await (await openStore(join(booth.data, 'store'), secret)).readAll()
    expect(Number(count)).toBeGreaterThanOrEqual(confirmed.count)
    await (victim === 'host' ? booth.startHost() : booth.openPage())
  }
})
