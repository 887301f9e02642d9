import { afterEach, beforeEach, expect, test } from 'vitest'
import { pass, setSpeed } from '../../core/clock.ts'
import { MMKV_PENDING_MIRTELO } from '../../core/storageKeys.ts'
import { onChange, readJson, storageDel, writeJson } from '../../core/store.ts'
import { getBanner, hideBanner } from '../../shell/banner.ts'
import { navigate, reset } from '../../shell/navigation.ts'
import { announceReels } from './announceReels.ts'

/** How often somebody has looked for reels, and what there was. */
let looks = 0
let finished: string[] = []
let failed: string[] = []
let meanwhile = () => {}

async function findEnded() {
  looks++
  const ended = { finished, failed }
  await Promise.resolve()
  meanwhile()
  return ended
}

const pending = () => readJson(MMKV_PENDING_MIRTELO)

let stop = () => {}
beforeEach(() => {
  setSpeed(0)
  reset('Main')
  hideBanner()
  looks = 0
  finished = []
  failed = []
  meanwhile = () => {}
  storageDel(MMKV_PENDING_MIRTELO)
  stop = announceReels(findEnded)
})
afterEach(() => stop())

test('each finished reel is announced once, and then nobody looks any more', async () => {
  let changes = 0
  const end = onChange(() => changes++)
  await pass(60_000)
  expect(looks).toBe(0)

  writeJson(MMKV_PENDING_MIRTELO, [1, 12])
  await pass(30_000)
  expect([looks, pending(), getBanner().visible]).toEqual([1, [1, 12], false])
  finished = ['1']
  await pass(31_000)
  expect([pending(), getBanner()]).toMatchObject([[12], { message: 'SETTINGS_MIRTELO_CREATED', visible: true }])
  await pass(5000)
  expect(getBanner().visible).toBe(false)
  finished = ['1', '12']
  await pass(60_000)
  expect([pending(), changes]).toEqual([undefined, 3])
  looks = 0
  await pass(60_000)
  expect(looks).toBe(0)
  end()
})

test('what is ordered or closed while the booth looks is kept', async () => {
  finished = ['1']
  writeJson(MMKV_PENDING_MIRTELO, [1])
  meanwhile = () => writeJson(MMKV_PENDING_MIRTELO, [1, 2])
  await pass(30_000)
  expect(pending()).toEqual([2])
  meanwhile = () => storageDel(MMKV_PENDING_MIRTELO)
  await pass(30_000)
  expect(pending()).toBe(undefined)
})

test('guests hear nothing of it', async () => {
  finished = ['1']
  writeJson(MMKV_PENDING_MIRTELO, [1])
  navigate('Session', { sessionType: 'photo' })
  await pass(60_000)
  expect([looks, getBanner().visible]).toEqual([0, false])
  reset('Main')
  await pass(30_000)
  expect(looks).toBe(1)
})

test('a reel that can not be made is told once the operator is there, and nobody waits for it any more', async () => {
  failed = ['1']
  writeJson(MMKV_PENDING_MIRTELO, [1, 2])
  await pass(30_000)
  expect([pending(), getBanner().visible]).toEqual([[2], false])
  navigate('Menu')
  expect(getBanner()).toMatchObject({ message: 'SETTINGS_MIRTELO_ERROR', kind: 'error', visible: true })
})
