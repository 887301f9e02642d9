/*
 * Checks which values a booth works with after asking the service for them, and when it asks at
 * all. Each test starts with nothing stored and a service that offers "variant1" for the landing
 * page. The result of initRemoteConfig tells whether the booth has values it can rely on,
 * retrieveValueRC shows which ones hold, and the count of requests shows whether the service was
 * really asked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { request } from '../../platform/internet/http.ts'
import { services } from '../../platform/internet/services.ts'
import { cloud } from '../../test/cloud.ts'
import { setDate } from '../clock.ts'
import { REMOTE_CONFIG } from '../storageKeys.ts'
import { storageDel } from '../store.ts'
import { initRemoteConfig, RemoteConfigParameter, retrieveValueRC } from './remoteConfig.ts'

const { DEBUG, LANDINGPAGE, ONBOARDING } = RemoteConfigParameter

const put = (values: unknown) => request(`${cloud.address}/config/values`, { method: 'PUT', json: values })
/**
 * The tests' own changes to the values are PUT requests, so only GET counts as a question.
 */
const countQuestions = async () => (await cloud.calls('config')).filter(({ method }) => method === 'GET').length

beforeEach(async () => {
  storageDel(REMOTE_CONFIG)
  await cloud.mend('config')
  await put({ landing: 'variant1' })
  // Comes last, so that each test counts its questions from zero.
  await cloud.forget('config')
})

test('the first designs hold until others were picked, which are seen at once', async () => {
  // "toString" exists on every plain object, but is no parameter and must not be found as one.
  expect([retrieveValueRC(LANDINGPAGE), retrieveValueRC('toString')]).toEqual(['old', undefined])
  expect(await initRemoteConfig()).toBe(true)
  expect([retrieveValueRC(LANDINGPAGE), retrieveValueRC(ONBOARDING)]).toEqual(['variant1', 'old'])
  await put({ landing: '', onboarding: 'variant2' })
  await initRemoteConfig()
  // An empty text is a picked value like any other and doesn't fall back to "old".
  expect([retrieveValueRC(LANDINGPAGE), retrieveValueRC(ONBOARDING)]).toEqual(['', 'variant2'])
})

test('who asks at the same time shares one request', async () => {
  expect(await Promise.all([initRemoteConfig(), initRemoteConfig()])).toEqual([true, true])
  expect(await countQuestions()).toBe(1)
})

// The outer brackets hold the arguments, so the values are an array, a record with a number in it,
// and a bare text.
test.each([[['variant2']], [{ landing: 'variant2', onboarding: 2 }], ['variant2']])(
  'what is no record of texts changes nothing: %j',
  async (values) => {
    await initRemoteConfig()
    await put(values)
    expect(await initRemoteConfig()).toBe(false)
    // One wrong value spoils the whole record: in the second case "variant2" for the landing page
    // is a proper text, yet it isn't taken over.
    expect(retrieveValueRC(LANDINGPAGE)).toBe('variant1')
  },
)

test('a service that refuses is asked again, and so is one that was out of reach', async () => {
  await cloud.fail('config', { status: 503, times: 1 })
  expect(await initRemoteConfig()).toBe(false)
  // Only the next question goes to a port where nothing listens; the third one reaches the service
  // again.
  vi.spyOn(services.remoteConfig, 'get').mockImplementationOnce(() => request('http://127.0.0.1:1'))
  expect(await initRemoteConfig()).toBe(false)
  expect(await initRemoteConfig()).toBe(true)
  expect(retrieveValueRC(LANDINGPAGE)).toBe('variant1')
})

test('an answer that may be kept holds for twelve hours', async () => {
  // It answers with a record of texts, and without a word on keeping it.
  await cloud.fail('config', { status: 200 })
  const asked: number[] = []
  // 19:59 is 11 h 59 min after the first question, so nothing is asked; 20:01 is past twelve
  // hours. At 09:00 the clock has gone back behind the last answer, which then no longer holds.
  for (const time of ['08:00', '19:59', '20:01', '09:00']) {
    setDate(`2026-09-12T${time}`)
    expect(await initRemoteConfig()).toBe(true)
    asked.push(await countQuestions())
  }
  expect(asked).toEqual([1, 1, 2, 3])
})

test('a booth with a test value keeps what it has', async () => {
  await put({ [DEBUG]: 'on', landing: 'variant1' })
  await initRemoteConfig()
  await put({ landing: 'old' })
  // The call succeeds, although the newer "old" isn't taken over while the test value is there.
  expect(await initRemoteConfig()).toBe(true)
  expect(retrieveValueRC(LANDINGPAGE)).toBe('variant1')
})

// The last one: from now on this booth asks no more.
test('a silent service is waited for once', async () => {
  await cloud.fail('config', { silent: true })
  const start = performance.now()
  expect(await initRemoteConfig()).toBe(false)
  const waited = performance.now() - start
  // The first call waits about five seconds of real time, with a little room for timers. The
  // second must fail without such a wait.
  expect(waited).toBeGreaterThan(4900)
  expect(await initRemoteConfig()).toBe(false)
  expect(performance.now() - start - waited).toBeLessThan(1000)
})
