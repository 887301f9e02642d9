import { afterEach, beforeEach, expect, test } from 'vitest'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { refreshEvent } from '../../activation/refreshEvent.ts'
import { sleep } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { onChange } from '../../core/store.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { changeLanguage, i18nInstance } from '../../i18n/i18n.ts'
import { getRoute, navigate, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { followLanguage } from './followLanguage.ts'

const demo = { env: 'prod', eventID: 300102, accessKey: 'a1b2c3d4-0102-4000-8000-000000300102', demo: true }
const ordinaryKey = 'a1b2c3d4-0101-4000-8000-000000300101'

let stop = () => {}
beforeEach(async () => {
  await loadEventFromJSON({ ...demo, language: 'en' })
  changeLanguage('en')
  stop = followLanguage()
  reset('Main')
  navigate('SettingsPage', { activePage: 'menu_general', pageSection: '', pageTitle: '' })
  await cloud.forget('events')
})
afterEach(async () => {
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
  ['a demo event', {}],
  ['an ordinary event, whose backend takes its time', { eventID: 300101, accessKey: ordinaryKey, demo: false }],
])('another language comes with the texts of %s', async (_, own) => {
  await loadEventFromJSON({ ...demo, ...own })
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

test.each([
  ['a sharing station', { drovanaStationMode: true, language: 'es', languageUpdateNeeded: true }, 'es'],
  ['an event in another language than the first screen', { language: 'fr' }, 'fr'],
  ['an event of a region', { language: 'en-US' }, 'en'],
  ['no event of the current backend', { language: 'es', eventToken: null }, 'en'],
])('%s is loaded no second time', async (_, change, language) => {
  updatePreferences(change)
  expect(i18nInstance.language).toBe(language)
  expect(readPreferences().languageUpdateNeeded).toBe(false)
  expect(await countLoads()).toBe(0)
})
