/*
 * Follows the push registration from a chosen language to the topic the service is told, against a
 * test cloud that can be made to fail, refuse or take its time. The clock stands still unless a
 * test moves it, while the cloud's answers are polled for. Each test starts with no stored
 * registration, a working service and an empty list of calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { pass, setSpeed } from '../../core/clock.ts'
import { updatePreferences } from '../../core/preferences.ts'
import { MMKV_DEVICE_PUSH_TOKEN, PUSH_DEVICE } from '../../core/storageKeys.ts'
import { readJson, storageDel } from '../../core/store.ts'
import { changeLanguage } from '../../i18n/i18n.ts'
import { push } from '../../platform/internet/push.ts'
import { cloud } from '../../test/cloud.ts'
import { refreshPushToken } from './refreshPushToken.ts'

const requestPermission = vi.fn(async () => 'granted')
vi.stubGlobal('Notification', { requestPermission })
setSpeed(0)

let stop = () => {}
beforeEach(async () => {
  for (const key of [MMKV_DEVICE_PUSH_TOKEN, PUSH_DEVICE]) storageDel(key)
  changeLanguage('en')
  await cloud.mend('push')
  await cloud.forget('push')
  stop = refreshPushToken()
})
afterEach(async () => {
  stop()
  // A refresh that is still waiting for its second must not run into the next test.
  await pass(1000)
})

/** As an operator does, whose event then comes in that language. */
function choose(language: string) {
  // The watcher listens to both the preference and the language of the texts, so one choice can
  // set off two refreshes. The tests therefore look at what the service heard last, not at how
  // often it was asked.
  updatePreferences({ language })
  changeLanguage(language)
}

const getRegistration = () => readJson<{ token: string; lang: string }>(MMKV_DEVICE_PUSH_TOKEN)
const getPaths = async () => (await cloud.calls('push')).map(({ path }) => path)
/** What the service last heard. */
const getTopics = async () => {
  // Before the first message this answers undefined instead of throwing, so that it can be polled.
  const { body } = (await cloud.calls('push')).findLast(({ path }) => path === '/messages') ?? {}
  return (body as { topics: string[] } | undefined)?.topics
}

async function expectRest() {
  await cloud.forget('push')
  await pass(600_000)
  expect(await getPaths()).toEqual([])
}

test('the news follow the language', async () => {
  // The refresh waits 1000 ms: at 999 nobody has been asked for permission yet, and one
  // millisecond later the news are ordered.
  await pass(999)
  expect(requestPermission).not.toHaveBeenCalled()
  await pass(1)
  await expect.poll(getTopics).toEqual(['Kalvion-News-EN'])
  const { token } = getRegistration() ?? {}

  choose('es-ES')
  await pass(1000)
  await expect.poll(getTopics).toEqual(['Kalvion-News-ES-ES'])
  expect(getRegistration()).toEqual({ token, lang: 'ES-ES' })
  await expectRest()
})

test('nothing is asked for where notifications are refused', async () => {
  // Only the next request is denied. The refresh itself falls into the ten minutes that expectRest
  // lets pass.
  requestPermission.mockResolvedValueOnce('denied')
  await expectRest()
  expect(getRegistration()).toBeUndefined()
})

test('a service that fails is asked again with the next language', async () => {
  await cloud.fail('push', { status: 500 })
  await pass(1000)
  // The failed registration is the only call: no message follows it, and ten minutes bring no
  // second try. It takes another language to set off the next one.
  await expect.poll(getPaths).toEqual(['/devices'])
  await expectRest()
  expect(getRegistration()).toBeUndefined()

  await cloud.mend('push')
  choose('pt')
  await pass(1000)
  await expect.poll(getTopics).toEqual(['Kalvion-News-PT'])
})

test('the last language counts while the service takes its time', async () => {
  await cloud.fail('push', { delay: 300 })
  for (const language of ['es', 'fr', 'pt']) {
    choose(language)
    await pass(1000)
  }
  await expect.poll(getTopics).toEqual(['Kalvion-News-PT'])
  choose('es')
  await pass(1000)
  choose('en')
  await pass(1000)
  await push.look()
  await push.look()
  expect(await getTopics()).toEqual(['Kalvion-News-EN'])
  await expectRest()
})

test('a device that the service has forgotten gets another token', async () => {
  await pass(1000)
  await expect.poll(getTopics).toEqual(['Kalvion-News-EN'])
  const { token } = getRegistration() ?? {}
  // A single 401, for the messages alone, makes the service disown the token.
  await cloud.fail('push', { status: 401, only: '/messages', times: 1 })
  await push.look()
  stop()
  // The language hasn't changed, so it takes a new start of the watcher to set off another
  // refresh.
  stop = refreshPushToken()
  await pass(1000)
  await expect.poll(() => getRegistration()?.token).not.toBe(token)
  await expect.poll(getTopics).toEqual(['Kalvion-News-EN'])
})
