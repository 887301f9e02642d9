/*
 * Checks how long guests wait for a picture, and which list of styles they get while the service
 * fails. The waiting tests stop the clock and move it by hand, so five minutes pass at once.
 * Whether the service counts as silent is remembered across guests, so the steps of the first test
 * build on each other and can't be reordered. The catalogue tests store a list of a chosen age and
 * then let the service fail, hang or recover.
 */
import { beforeEach, expect, test } from 'vitest'
import { cloud } from '../../test/cloud.ts'
import { date, pass, setSpeed } from '../clock.ts'
import { MMKV_AI_FILTERS } from '../storageKeys.ts'
import { readJson, storageDel, writeJson } from '../store.ts'
import { getAIFilters, waitForPicture } from './aiService.ts'

beforeEach(() => {
  storageDel(MMKV_AI_FILTERS)
  // The returned function runs after each test, so a stopped clock or a failing service doesn't
  // reach the next one.
  return async () => {
    setSpeed(1)
    await cloud.mend('ai')
  }
})

/** Guests who wait for a picture. */
function ask() {
  // Takes the promise's resolver out, so that a test can answer at any moment, even after the
  // guests have left.
  let answer = (_: object | string) => {}
  const asked = new Promise<object | string>((resolve) => {
    answer = resolve
  })
  const guests = new AbortController()
  let state = 'waiting'
  waitForPicture(asked, guests.signal).then((reply) => {
    state = reply ? 'answered' : 'over'
  })
  const after = async (milliseconds: number) => {
    await pass(milliseconds)
    return state
  }
  return { answer, after, stop: () => guests.abort() }
}

test('only the first guests wait long for a silent service, until it says something again', async () => {
  setSpeed(0)
  const first = ask()
  expect(await first.after(299_000)).toBe('waiting')
  // 30 s and then 270 s more make the full 300 s. This marks the service as silent, so the second
  // guests get the first 30 s only.
  expect(await first.after(1000)).toBe('over')
  const second = ask()
  expect(await second.after(29_000)).toBe('waiting')
  expect(await second.after(1000)).toBe('over')

  // That their connection has ended says nothing new.
  first.answer('no answer')
  const third = ask()
  expect(await third.after(10_000)).toBe('waiting')
  // An object ends the silence even though its own guests are gone. The third guests, 10 s into
  // their wait, therefore pass the 30 s mark and still wait at 70 s.
  second.answer({ image: 'late' })
  expect(await third.after(60_000)).toBe('waiting')
  // Giving up counts as silence too, however short the wait was, so the fourth guests leave after
  // 30 s.
  third.stop()
  expect(await third.after(0)).toBe('over')

  const fourth = ask()
  expect(await fourth.after(30_000)).toBe('over')
  const fifth = ask()
  fifth.answer({ message: 'busy' })
  expect(await fifth.after(0)).toBe('answered')
  const sixth = ask()
  // A text that comes at once ends the wait without marking silence, so the last guests are still
  // there after 30 s.
  sixth.answer('no connection')
  expect(await sixth.after(0)).toBe('over')
  expect(await ask().after(30_000)).toBe('waiting')
})

const old = { filters: [{ id: 1 }], categories: [] }
const store = (age: number, data: object) => writeJson(MMKV_AI_FILTERS, { date: date().getTime() - age, data })
const HOUR = 3_600_000

test.each([
  ['refuses', { status: 500 }],
  ['is silent', { silent: true }],
])('an old list of styles serves while the service %s, and then the new one', async (_, failure) => {
  store(HOUR + 1000, old)
  await cloud.fail('ai', failure)
  // A refusal has no filters, so the old list is returned; with a silent service it wins after 3
  // s. Neither overwrites the stored list.
  expect(await getAIFilters()).toEqual(old)
  expect(readJson(MMKV_AI_FILTERS)).toMatchObject({ data: old })
  await cloud.mend('ai')
  expect(await getAIFilters()).toMatchObject({ filters: expect.arrayContaining([expect.objectContaining({ id: 11 })]) })
})

test('a list serves for an hour, and one that comes too late for its guests serves the next ones', async () => {
  store(HOUR - 10_000, old)
  await cloud.forget('ai')
  expect(await getAIFilters()).toEqual(old)
  expect(await cloud.calls('ai')).toEqual([])

  store(HOUR + 1000, old)
  await cloud.fail('ai', { held: true })
  expect(await getAIFilters()).toEqual(old)
  await cloud.mend('ai')
  // The request outlives the wait it lost and still stores its list when the answer comes, hence
  // the repeated reading.
  await expect.poll(getAIFilters).not.toEqual(old)
})

test('a refusal is no list', async () => {
  await cloud.fail('ai', { status: 500 })
  // With no list stored, the refusal itself is handed on. It isn't stored, so the next call asks
  // again.
  expect(await getAIFilters()).toEqual({ message: expect.any(String) })
  await cloud.mend('ai')
  expect(await getAIFilters()).toHaveProperty('filters')
})
