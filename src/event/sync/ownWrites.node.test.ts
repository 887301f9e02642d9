import { once } from 'node:events'
import { mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { openBooth } from '../../../host/server.ts'
import type { Preferences } from '../../core/preferences.ts'
import { OPERATOR_ERRORS } from '../../core/storageKeys.ts'
import { cloud } from '../../test/cloud.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import type { SettingChange } from './applyChanges.ts'

const data = await mkdtemp(join(tmpdir(), 'booth-'))
const booth = await openBooth({ data, secret: 'test' })
let page: Awaited<ReturnType<typeof openPage>>

/** A page that starts anew, with what the one before it has stored. */
async function openPage() {
  vi.resetModules()
  const left = new AbortController()
  // A host that waits half a second for silent servers, in place of half a minute.
  const { http, ...others } = booth.offer(left.signal)
  const request: typeof http.request = async (address, options, onProgress) => {
    const answer = await http.request(address, { timeout: 500, ...options }, onProgress)
    // A page that has ended learns nothing more.
    return left.signal.aborted ? new Promise(() => {}) : answer
  }
  const { connectDirectly } = await import('../../platform/host.ts')
  connectDirectly({ ...others, http: { request } }, '')
  const store = await import('../../core/store.ts')
  await store.openStore()
  return {
    end: async () => {
      await store.saved()
      left.abort()
    },
    ...store,
    ...(await import('../../core/clock.ts')),
    ...(await import('../../core/preferences.ts')),
    ...(await import('./dataUploader.ts')),
    ...(await import('./ownWrites.ts')),
    ...(await import('./StateManager.ts')),
  }
}

beforeEach(async () => {
  await page?.end()
  await cloud.mend('events')
  page = await openPage()
  openEvent()
  // What the test before has left.
  await page.sendOwnWrites()
  page.storageDel(OPERATOR_ERRORS)
  await cloud.forget('events')
})
afterAll(async () => {
  await page.end()
  await rm(data, { recursive: true, force: true, maxRetries: 5 })
})

const openEvent = (event: Partial<Preferences> = {}) =>
  page.setPreferences({ ...page.defaultPreferences, ...onlineEvent, ...event } as Preferences)

/** What the backend was sent, oldest first. */
const sent = async () =>
  (await cloud.calls('events'))
    .filter(({ method }) => method === 'POST')
    .map(({ path, body }) => ({ path, ...(body as object) }))

const request = { path: '/prod/events', id_event: '218900' }

test('changes are made at once, and sent in order: those that come meanwhile go together with the next request', async () => {
  await cloud.fail('events', { delay: 300 })
  const answers = [
    page.dataUploader([{ key: 'countdown_photos', val: 3 }]),
    page.dataUploader([{ key: 'beep_sounds', val: false }]),
  ]
  expect(page.readPreferences()).toMatchObject({ countdownPhotos: 3, beepSounds: false })
  // By now the first request is under way.
  await page.sleep(100)
  answers.push(
    page.dataUploader([
      { key: 'countdown_photos', val: 4 },
      { key: 'beep_sounds', val: true },
    ]),
  )
  answers.push(page.dataUploader([{ key: 'countdown_photos', val: 5 }]))
  expect(await Promise.all(answers)).toEqual([true, true, true, true])
  expect(await sent()).toEqual([
    { ...request, countdown_photos: '3', beep_sounds: 'false' },
    { ...request, beep_sounds: 'true', countdown_photos: '5' },
  ])
  expect(page.readOwnWrites()).toEqual([])
})

test('a change is sent as the backend reads it', async () => {
  const effects = (effect: string) => JSON.stringify([{ id: 1, key: 'bounce', effect, timeStart: 0.2 }])
  const changes: SettingChange[] = [
    { key: 'country', val: 'Côte d’Ivoire' },
    { key: 'beep_sounds', val: false },
    { key: 'countdown_photos', val: 0 },
    { key: 'printer_selected', val: null },
    { key: 'sizes', val: ['4x6', 5] },
    { key: 'none', val: [] },
    { key: 'video_effects', val: effects('Bounce') },
    { key: 'slomo_effects', val: '[{' },
    { key: 'boomerang_effects', val: [{ key: 'bounce' }] },
    { key: 'gif_animated_effects', val: '[]' },
  ]
  await page.dataUploader(changes)
  expect(await sent()).toEqual([
    {
      ...request,
      country: 'Côte d’Ivoire',
      beep_sounds: 'false',
      countdown_photos: '0',
      printer_selected: 'null',
      sizes: '4x6,5',
      none: '',
      video_effects: effects('bounce'),
      gif_animated_effects: '[]',
    },
  ])
})

test.each([
  ['takes it', {}, 0],
  ['refuses', { status: 403 }, 0],
  ['is broken', { status: 502 }, 1],
  ['breaks off', { torn: true }, 1],
  ['keeps silent', { silent: true }, 1],
])(
  'what a backend that %s tells of a change is dropped for two more seconds, and the change goes again if need be',
  async (_, failure, left) => {
    await cloud.fail('events', failure)
    const isUpdating = () => page.StateManager.shared.getEventIsUpdating('countdown_photos')
    const answer = page.dataUploader([{ key: 'countdown_photos', val: 4 }])
    expect([isUpdating(), page.StateManager.shared.getEventIsUpdating('beep_sounds')]).toEqual([true, false])
    expect(await answer).toBe(true)
    expect(page.readPreferences().countdownPhotos).toBe(4)
    expect(page.readOwnWrites()).toHaveLength(left)
    page.setSpeed(0)
    await page.pass(1990)
    expect(isUpdating()).toBe(true)
    await page.pass(20)
    expect(isUpdating()).toBe(false)
  },
)

test('the operator learns that the backend has refused changes, and of no other failure', async () => {
  const change: SettingChange[] = [
    { key: 'countdown_photos', val: 4 },
    { key: 'beep_sounds', val: false },
  ]
  await cloud.fail('events', { status: 503 })
  await page.dataUploader(change)
  expect(page.readJson(OPERATOR_ERRORS)).toBe(undefined)
  await cloud.fail('events', { status: 422 })
  await page.dataUploader(change)
  expect(page.readJson(OPERATOR_ERRORS)).toEqual(['SETTINGS_CHANGE_REFUSED'])
})

test.each([{ silent: true }, { status: 503 }])(
  'what got no answer goes with the next change, with its newest value, but no old wall of the mosaic: %j',
  async (failure) => {
    await cloud.fail('events', failure)
    await page.dataUploader([
      { key: 'countdown_photos', val: 4 },
      { key: 'beep_sounds', val: false },
    ])
    await page.dataUploader([
      { key: 'countdown_photos', val: 5 },
      { key: 'mosaic_export_data', val: '[]' },
    ])
    await cloud.mend('events')
    await cloud.forget('events')
    await page.dataUploader([{ key: 'show_slomo', val: true }])
    expect(await sent()).toEqual([{ ...request, beep_sounds: 'false', countdown_photos: '5', show_slomo: 'true' }])
    expect(page.readOwnWrites()).toEqual([])
  },
)

test.each([400, 500])('a value that the backend answers with %i costs no other', async (status) => {
  const taken: string[] = []
  const server = createServer(async (call, response) => {
    const form = await text(call)
    const isBad = form.includes('a bad name')
    if (!isBad) taken.push(...[...form.matchAll(/name="(\w+)"/g)].flatMap(([, name = '']) => name))
    response.writeHead(isBad ? status : 200).end('{}')
  }).listen(0, '127.0.0.1')
  await once(server, 'listening')
  openEvent({ env: `http://127.0.0.1:${(server.address() as AddressInfo).port}` })
  await page.dataUploader([
    { key: 'event_name', val: 'a bad name' },
    { key: 'beep_sounds', val: false },
  ])
  expect(taken).toEqual(['id_event', 'beep_sounds'])
  expect(page.readOwnWrites().map(({ key }) => key)).toEqual(status === 500 ? ['event_name'] : [])
  server.close()
})

test('who waits behind a silent request is told at once when that has ended', async () => {
  await cloud.fail('events', { silent: true })
  const first = page.sendOwnWrites([{ key: 'countdown_photos', val: 4 }])
  await page.sleep(100)
  const next = page.sendOwnWrites([{ key: 'beep_sounds', val: false }])
  expect(await first).toBe(false)
  const ended = page.now()
  expect(await next).toBe(false)
  expect(page.now() - ended).toBeLessThan(100)
})

test('a file is not even sent to a backend that has just been silent', async () => {
  const { deleteAssets, uploadAssets } = await import('../uploads/fileSettings.ts')
  const { write } = await import('../../platform/files.ts')
  const [uri, val] = ['/kalvion/cache/picked/bye.png', '/kalvion/files/resources/bye.png']
  await write(uri, 'bye')
  await cloud.fail('events', { silent: true })
  page.dataUploader([{ key: 'countdown_photos', val: 4 }])
  await page.sleep(100)
  deleteAssets([{ key: 'record_screen', val: null }])
  const upload = uploadAssets([{ key: 'thank_you_screen', file: { uri, name: 'bye.png', type: 'image/png' }, val }])
  expect(await upload).toMatchObject({ ok: true, results: [{ error: true }] })
  expect((await sent()).filter((body) => 'thank_you_screen' in body)).toEqual([])
  expect(page.readPreferences().thankYouScreen).toBe(val)
})

test.each<[string, Partial<Preferences>, string, unknown]>([
  ['a demo event', { isDemoEvent: true }, 'beep_sounds', false],
  ['an event of the older backend', { eventToken: null }, 'beep_sounds', false],
  ['the open tab of the video effects', {}, 'vf_video', false],
  ['no event', { eventID: null }, 'beep_sounds', true],
])('%s concerns no backend', async (_, event, key, expected) => {
  openEvent({ ...event, beepSounds: true, vfVideo: true })
  const answer = page.dataUploader([
    { key, val: false },
    { key: 'vf_slomo', val: true },
  ])
  expect(page.StateManager.shared.getEventIsUpdating(key)).toBe(false)
  expect(await answer).toBe(undefined)
  expect(page.readPreferences()).toMatchObject(key === 'vf_video' ? { vfVideo: expected } : { beepSounds: expected })
  expect(await sent()).toEqual([])
})

test('a page that ends before the answer leaves its changes to the next one', async () => {
  await cloud.fail('events', { silent: true })
  page.dataUploader([{ key: 'countdown_photos', val: 4 }])
  await page.sleep(100)
  page.dataUploader([{ key: 'beep_sounds', val: false }])
  await page.end()
  await cloud.mend('events')
  await cloud.forget('events')

  page = await openPage()
  expect(page.readPreferences()).toMatchObject({ countdownPhotos: 4, beepSounds: false })
  expect(await page.dataUploader(page.readOwnWrites())).toBe(true)
  expect(await sent()).toEqual([{ ...request, countdown_photos: '4', beep_sounds: 'false' }])
  expect(page.readOwnWrites()).toEqual([])
})

test.each([
  ['another event', { eventID: 7 }, [{ ...request, id_event: '7', countdown_photos: '6' }]],
  [
    'an event of the same id at another backend',
    { env: `${onlineEvent.env}/test` },
    [{ ...request, path: '/prod/test/events', countdown_photos: '6' }],
  ],
])('what waits never reaches %s', async (_, other, expected) => {
  await cloud.fail('events', { delay: 200 })
  const answer = page.dataUploader([{ key: 'countdown_photos', val: 4 }])
  await page.sleep(100)
  page.dataUploader([{ key: 'beep_sounds', val: false }])
  openEvent(other)
  await answer
  await page.dataUploader([{ key: 'countdown_photos', val: 6 }])
  expect(await sent()).toEqual([{ ...request, countdown_photos: '4' }, ...expected])
})
