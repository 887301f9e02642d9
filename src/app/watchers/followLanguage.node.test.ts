import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Failure } from '../../../cloud/failures.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { refreshEvent } from '../../activation/refreshEvent.ts'
import { setSpeed, sleep } from '../../core/clock.ts'
import { KalvionSessionType, Languages } from '../../core/enums.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { onChange } from '../../core/store.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { readMissed } from '../../event/sync/readMissed.ts'
import { changeLanguage, i18nInstance } from '../../i18n/i18n.ts'
import { tables } from '../../i18n/tables.ts'
import { getBanner } from '../../shell/banner.ts'
import { getRoute, navigate, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { followLanguage } from './followLanguage.ts'

const demo = { env: 'prod', eventID: 300102, accessKey: 'a1b2c3d4-0102-4000-8000-000000300102', demo: true }
const ordinary = { ...demo, eventID: 300101, accessKey: 'a1b2c3d4-0101-4000-8000-000000300101', demo: false }

let stop = () => {}
beforeEach(async () => {
  await loadEventFromJSON({ ...demo, language: 'en' })
  changeLanguage('en')
  reset('Main')
  stop = followLanguage()
  navigate('SettingsPage', { activePage: 'menu_general', pageSection: '', pageTitle: '' })
  await cloud.forget('events')
})
afterEach(async () => {
  setSpeed(1)
  stop()
  await cloud.mend('events')
})

/** How often the event was loaded. Other changes of the preferences are no reason to do so again. */
async function countLoads() {
  let changes = 0
  const stop = onChange(() => changes++)
  for (const sessionID of [101, 102, 103]) updatePreferences({ sessionID })
  stop()
  expect(changes).toBe(3)
  return (await cloud.calls('events')).filter(({ path }) => path.endsWith('/events/qr')).length
}

test.each([
  ['a demo event', demo],
  ['an ordinary event, whose backend takes its time', ordinary],
])('another language comes with the texts of %s', async (_, event) => {
  await loadEventFromJSON(event)
  await cloud.forget('events')
  await cloud.fail('events', { delay: 200, only: 'POST' })
  await dataUploader([{ key: 'language', val: 'es' }])
  await expect.poll(getRoute).toBe('Main')
  expect([i18nInstance.language, readPreferences().language]).toEqual(['es', 'es'])
  expect(await countLoads()).toBe(1)
})

test('a demo event speaks a language that its backend has no texts for, and goes on with it when it is refreshed', async () => {
  await dataUploader([{ key: 'language', val: 'fr' }])
  await expect.poll(getRoute).toBe('Main')
  expect([i18nInstance.language, readPreferences().language]).toEqual(['fr', 'fr'])
  expect(await refreshEvent()).toBe('refreshed')
  expect([i18nInstance.language, readPreferences().language]).toEqual(['fr', 'fr'])
})

test('an event from an archive speaks the chosen language at once, and after a restart', async () => {
  updatePreferences({ eventToken: null })
  await dataUploader([{ key: 'language', val: 'es' }])
  expect(i18nInstance.language).toBe('es')
  stop()
  changeLanguage('en')
  stop = followLanguage()
  expect(i18nInstance.language).toBe('es')
  expect(await countLoads()).toBe(0)
})

test('a demo event keeps its printer in another language', async () => {
  await dataUploader([
    { key: 'printing_selector_none', val: false },
    { key: 'printing_selector_quenvar', val: true },
    { key: 'printing_selector_quenvar_paper_sizes', val: '6x8' },
    { key: 'printing_selector_quenvar_margin_left', val: 12 },
  ])
  const readPrinter = () =>
    Object.entries(readPreferences()).filter(([field, value]) => field.startsWith('printing') && value !== undefined)
  const before = readPrinter()
  dataUploader([{ key: 'language', val: 'es' }])
  await expect.poll(getRoute).toBe('Main')
  expect(readPrinter()).toEqual(before)
  expect(readPreferences()).toMatchObject({ printingSelectorQuenvar: true, printingSelectorQuenvarMarginLeft: 12 })
})

test('the last of several languages counts, also when another one is on its way', async () => {
  await loadEventFromJSON({ ...demo, language: 'pt' })
  const { eventData } = readPreferences()
  await loadEventFromJSON({ ...demo, language: 'en' })
  await cloud.forget('events')
  await cloud.fail('events', { delay: 200, only: '/events/qr' })
  dataUploader([{ key: 'language', val: 'es' }])
  await sleep(100)
  dataUploader([{ key: 'language', val: 'pt' }])
  await expect.poll(getRoute).toBe('Main')
  expect([i18nInstance.language, readPreferences().language]).toEqual(['pt', 'pt'])
  expect(readPreferences().eventData).toEqual(eventData)
  expect(await countLoads()).toBe(2)
})

test('guests who begin while the texts arrive go on in the new language', async () => {
  await cloud.fail('events', { delay: 200, only: '/events/qr' })
  dataUploader([{ key: 'language', val: 'es' }])
  navigate('Session', { sessionType: KalvionSessionType.photo })
  await expect.poll(() => readPreferences().languageUpdateNeeded).toBe(false)
  expect([i18nInstance.language, getRoute()]).toEqual(['es', 'Session'])
})

test.each([
  ['is out of reach', { torn: true }, 'SettingsPage'],
  ['refuses', { status: 403 }, 'Main'],
] as const)('a backend that %s is asked once, and the event stays', async (_, failure, route) => {
  await cloud.fail('events', failure)
  await dataUploader([{ key: 'language', val: 'es' }])
  await expect.poll(() => readPreferences().languageUpdateNeeded).toBe(false)
  expect([getRoute(), readPreferences().eventID]).toEqual([route, demo.eventID])
  expect(await countLoads()).toBe(1)
})

const readTitle = () => listNodes(readPreferences().eventData ?? []).find(({ key }) => key === 'event_name')?.title
const [inEnglish, inSpanish] = ['en', 'es'].map((code) => tables.get(code)?.get('SETTINGS_NAME_OF_EVENT'))

/** An operator chooses Spanish at an event whose backend fails. The pauses between two tries get shorter. */
async function chooseInVain(failure: Failure, event = ordinary) {
  await cloud.changeSettings(event.eventID, { language: 'en' })
  await loadEventFromJSON({ ...event, language: Languages.EN })
  await cloud.fail('events', failure)
  await dataUploader([{ key: 'language', val: 'es' }])
  await expect.poll(() => i18nInstance.language).toBe('es')
  expect([readTitle(), getBanner().message]).toEqual([inEnglish, 'SETTINGS_CHANGING_LANGUAGE_LATER'])
  setSpeed(20)
}

test.each<[string, Failure, typeof ordinary?]>([
  ['was out of reach', { torn: true }],
  ['has refused the language, too', { status: 403 }],
  ['took no changes', { status: 503, only: 'POST' }],
  ['was out of reach of a demo event', { torn: true }, demo],
])(
  'when the backend %s, the texts follow as soon as it is back, wherever the operator is',
  async (_, failure, event) => {
    await chooseInVain(failure, event)
    navigate('SettingsPage', { activePage: 'menu_general', pageSection: '', pageTitle: '' })
    updatePreferences({ eventName: 'Changed since' })
    await cloud.mend('events')
    await expect.poll(readTitle).toBe(inSpanish)
    expect(getRoute()).toBe('SettingsPage')
    expect(readPreferences()).toMatchObject({ eventName: 'Changed since', language: 'es', languageUpdateNeeded: false })
    expect(await readMissed()).toEqual([])
  },
)

test('a backend that is back and refuses the language once more has the last word', async () => {
  await chooseInVain({ status: 403 })
  await cloud.fail('events', { status: 403, only: 'POST' })
  await expect.poll(() => readPreferences().language).toBe('en')
  await expect.poll(() => i18nInstance.language).toBe('en')
  await cloud.forget('events')
  await sleep(60_000)
  expect([readTitle(), await cloud.calls('events')]).toEqual([inEnglish, []])
})

test('the texts also follow after a restart, but not while guests are at work', async () => {
  await chooseInVain({ torn: true })
  stop()
  changeLanguage('en')
  navigate('Thanks', { sessionType: KalvionSessionType.photo })
  stop = followLanguage()
  await cloud.mend('events')
  await cloud.forget('events')
  await sleep(60_000)
  expect([readTitle(), i18nInstance.language, await cloud.calls('events')]).toEqual([inEnglish, 'es', []])
  reset('Main')
  await expect.poll(readTitle).toBe(inSpanish)
})

test('the last language counts, also where both were chosen in vain, and nothing of it reaches the next event', async () => {
  await chooseInVain({ torn: true })
  dataUploader([{ key: 'language', val: 'pt' }])
  await expect.poll(() => i18nInstance.language).toBe('pt')
  await cloud.mend('events')
  await expect.poll(readTitle).toBe(tables.get('pt')?.get('SETTINGS_NAME_OF_EVENT'))
  await chooseInVain({ torn: true })
  await cloud.mend('events')
  await loadEventFromJSON({ ...demo, language: Languages.EN })
  await cloud.forget('events')
  await sleep(60_000)
  expect([readTitle(), await cloud.calls('events')]).toEqual([inEnglish, []])
})

test.each([
  ['a sharing station', { drovanaStationMode: true, language: 'es', languageUpdateNeeded: true }, 'es'],
  ['an event in another language than the first screen', { language: 'fr' }, 'fr'],
  ['an event of a region', { language: 'en-US' }, 'en'],
  ['an event from an archive', { language: 'es', eventToken: null }, 'es'],
  ['no event', { language: 'es', eventID: null, eventToken: null }, 'en'],
])('%s is loaded no second time', async (_, change, language) => {
  updatePreferences(change)
  expect(i18nInstance.language).toBe(language)
  expect(readPreferences().languageUpdateNeeded).toBe(false)
  expect(await countLoads()).toBe(0)
})
