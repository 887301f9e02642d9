import { beforeEach, expect, test } from 'vitest'
import { account } from '../../cloud/events/event.ts'
import { setDate, setSpeed } from '../core/clock.ts'
import { NEW_API_KALVION_PROD, ONLINE_DEMO_360_EVENT_ID, ONLINE_DEMO_360_KEY } from '../core/constants.ts'
import { getLog } from '../core/debugLog.ts'
import { defaultPreferences, type Preferences, setPreferences, updatePreferences } from '../core/preferences.ts'
import { MMKV_TIME_LAST_CHECKED_EVENT_STATUS } from '../core/storageKeys.ts'
import { storageDel } from '../core/store.ts'
import { readValues } from '../platform/values.ts'
import { cloud } from '../test/cloud.ts'
import { changeStatusEvent, thisDevice } from './backend.ts'
import type { StatEntry } from './statistics/entries.ts'
import type { OfflineStatsRecord } from './statistics/record.ts'
import {
  addEventStats,
  deleteStats,
  getStatistics,
  newBackendEventStatus,
  removeSessionEntry,
  updateStatFileUploaded,
  updateStats,
  uploadStats,
} from './statistics.ts'

const event = {
  env: NEW_API_KALVION_PROD,
  eventID: 77,
  eventToken: 'event-token',
  eventAccessKey: 'a key',
  userToken: 'owner',
} satisfies Partial<Preferences>

const nameOf = (guest: number, type = 'photo-6x4.jpg') => `${guest}-20240305-090700.000-${type}`
const pathOf = (guest: number, type?: string) => `/kalvion/files/gallery/${nameOf(guest, type)}`
const gif = 'gif_animated.mp4'

const entries = () => JSON.parse(getStatistics() ?? '') as StatEntry[]
const record = () => (JSON.parse(getStatistics() ?? '') as OfflineStatsRecord).session_data
const sent = async () => (await cloud.calls('events')).map(({ body, status }) => [(body as StatEntry).file, status])

/** Shares of files that are online: they are due. */
async function share(...guests: number[]) {
  for (const guest of guests) {
    await updateStats(pathOf(guest), 'QR')
    updateStatFileUploaded(nameOf(guest))
  }
}

beforeEach(async () => {
  setSpeed(0)
  setDate(new Date(2024, 2, 5, 9, 7))
  setPreferences({ ...defaultPreferences, ...event })
  addEventStats([])
  await cloud.forget('events')
  await cloud.fail('events', { status: 200, only: 'POST' })
})

test('each share of a file is an entry, which the backend gets once the file is online', async () => {
  await updateStats(pathOf(1), '')
  await updateStats(pathOf(1), 'SMS', '+34600111222')
  await updateStats(pathOf(2, gif), 'airdrop')
  await updateStats(null, 'Cancel')
  expect(entries().map(({ sharing, session_type, recipients }) => [sharing, session_type, recipients])).toEqual([
    ['', 'photo', '[]'],
    ['sms', 'photo', '["+34600111222"]'],
    ['airdrop', 'gif_animated', '[]'],
  ])
  expect(await uploadStats()).toBe(true)
  expect(await sent()).toEqual([])

  updateStatFileUploaded(nameOf(2, gif))
  expect(await uploadStats()).toBe(true)
  expect(entries().map(({ uploaded }) => uploaded)).toEqual([false, false, true])
  const [call, ...others] = await cloud.calls('events')
  expect(others).toEqual([])
  expect([call?.method, call?.path]).toEqual(['POST', '/prod/analytics'])
  // The order of the fields counts too.
  expect(JSON.stringify(call?.body)).toBe(
    JSON.stringify({
      id_event: 77,
      token: 'owner',
      date: '2024-3-5 9:7:0',
      finger_print: thisDevice.androidID,
      file: nameOf(2, gif),
      sharing: 'airdrop',
      session_type: 'gif_animated',
      recipients: '[]',
      uploaded: false,
      fileUploaded: true,
    }),
  )
})

test('what guests do during an upload is kept, and nothing is sent twice', async () => {
  // Guest 1 shares twice in the same second: the entries are equal.
  await share(1, 1, 2, 3)
  await cloud.fail('events', { status: 200, only: 'POST', delay: 50 })
  const uploads = [uploadStats(), uploadStats()]
  removeSessionEntry(pathOf(2))
  await share(4)
  await updateStats(pathOf(5), 'General')
  expect(await Promise.all(uploads)).toEqual([true, true])
  expect((await sent()).map(([file]) => file)).toEqual([1, 1, 3, 4].map((guest) => nameOf(guest)))
  expect(entries().map(({ file, uploaded }) => [file, uploaded])).toEqual([
    ...[1, 1, 3, 4].map((guest) => [nameOf(guest), true]),
    [nameOf(5), false],
  ])
})

test('an entry that was taken is on the disk as such before the next one is sent', async () => {
  await share(1, 2, 3)
  await cloud.fail('events', { status: 200, only: 'POST', delay: 100 })
  const upload = uploadStats()
  const stored = async () => JSON.parse((await readValues()).statistics ?? '') as StatEntry[]
  await expect.poll(async () => (await stored()).filter(({ uploaded }) => uploaded).length, { interval: 5 }).toBe(1)
  expect(await sent()).toEqual([[nameOf(1), 200]])
  await upload
})

test('a refused entry holds up no other and is sent again', async () => {
  await share(1, 2, 3)
  await cloud.fail('events', { status: 422, only: 'POST', times: 1 })
  await uploadStats()
  await cloud.fail('events', { status: 200, only: 'POST' })
  expect((await sent())[0]).toEqual([nameOf(1), 422])
  expect(await uploadStats()).toBe(true)
  expect(entries().every(({ uploaded }) => uploaded)).toBe(true)
})

test.each([
  { fault: 'without an answer', failure: { torn: true }, asked: 1 },
  { fault: 'that refuses everything', failure: { status: 503 }, asked: 10 },
])('a backend $fault is soon left alone, and the next upload goes on behind', async ({ failure, asked }) => {
  const guests = Array.from({ length: 15 }, (_, index) => index + 1)
  await share(...guests)
  await cloud.fail('events', { ...failure, only: 'POST' })
  expect(await uploadStats()).toBe(false)
  expect(await sent()).toHaveLength(asked)

  await cloud.forget('events')
  await cloud.fail('events', { status: 200, only: 'POST' })
  expect(await uploadStats()).toBe(true)
  const files = (await sent()).map(([file]) => file)
  expect(files[0]).toBe(nameOf(asked + 1))
  expect(files.toSorted()).toEqual(guests.map((guest) => nameOf(guest)).toSorted())
  const log = await getLog()
  expect(log).toContain('Error uploading Stats for event with ID 77. Error: ')
  expect(log).toContain('Uploading Stats for event with ID 77: success')
  expect(log).not.toMatch(/event-token|analytics/)
})

test.each([{ isDemoEvent: true }, { gdprDisableUploads: true }])('nothing leaves the booth with %j', async (change) => {
  await share(1)
  updatePreferences(change)
  expect(await uploadStats()).toBe(true)
  expect(await sent()).toEqual([])
})

test('an answer for the last event changes nothing in the next one', async () => {
  await share(1, 2)
  await cloud.fail('events', { status: 200, only: 'POST', delay: 50 })
  const upload = uploadStats()
  updatePreferences({ eventID: 78 })
  addEventStats([])
  await share(1)
  await upload
  const ids = (await cloud.calls('events')).map(({ body }) => (body as StatEntry).id_event)
  expect(ids).toEqual([77, 78])
  expect(entries()).toMatchObject([{ id_event: 78, uploaded: true }])
})

const totals = {
  cancelled_sessions: 0,
  shares_sms: 0,
  total_sessions: 0,
  shares_whatsapp: 0,
  shares_qr: 0,
  shares_general: 0,
  shares_email: 0,
}
const empty: OfflineStatsRecord = {
  session_data: { version: 1, station_id: 12, station_name: 'Booth', totals, data: [] },
}

test("an older backend's event has totals, and a record of each file", async () => {
  updatePreferences({ eventToken: null })
  addEventStats(empty)
  await updateStats(pathOf(1, gif), 'Email', 'emma@example.com')
  await updateStats(pathOf(1, gif), 'Email', '')
  await updateStats(pathOf(1, gif), 'QR')
  await updateStats(pathOf(2, gif), 'Whatsapp', '+34600111222')
  await updateStats(pathOf(3, gif), '')
  await updateStats(pathOf(4), 'printed')
  await updateStats(null, 'Cancel')
  await updateStats(null, 'NewSession')
  expect(record().totals).toEqual({
    ...totals,
    shares_email: 1,
    shares_qr: 1,
    shares_whatsapp: 1,
    cancelled_sessions: 1,
    total_sessions: 1,
  })
  const files = record().data
  expect(files[0]).toEqual({
    email: ['emma@example.com'],
    telephone: [],
    filename: nameOf(1, gif),
    sharingType: '',
    totalQr: 1,
    totalGeneral: 0,
    status: 'notDefined',
    type: 'gif',
    message: '',
    date: new Date(2024, 2, 5, 9, 7).toISOString(),
  })
  expect(files.map(({ type, telephone }) => [type, telephone])).toEqual([
    ['gif', []],
    ['photoBurst', ['+34600111222']],
    ['gif', []],
    ['photo', []],
  ])
  removeSessionEntry(pathOf(1, gif))
  expect(record().data).toHaveLength(3)
  expect(record().totals.shares_qr).toBe(1)
})

test('an older backend gets the whole record, whenever it has changed', async () => {
  updatePreferences({ eventToken: null })
  addEventStats(empty)
  await cloud.fail('events', { status: 500, only: 'POST', times: 1 })
  expect(await uploadStats()).toBe(false)
  await cloud.fail('events', { status: 200, only: 'POST' })
  for (const kind of ['QR', 'General'] as const) {
    await updateStats(pathOf(1), kind)
    expect([await uploadStats(), await uploadStats()]).toEqual([true, true])
  }
  const calls = await cloud.calls('events')
  expect(calls.map(({ status }) => status)).toEqual([500, 200, 200])
  expect(calls.at(-1)).toMatchObject({
    path: '/old/wp-json/kvnac/v1/event/77/',
    query: { key: 'a key', version: '3' },
    body: JSON.parse(getStatistics() ?? ''),
  })
})

test('after the event was left nothing is recorded', async () => {
  deleteStats()
  await share(1)
  expect(getStatistics()).toBe(undefined)
  expect(await uploadStats()).toBe(true)
})

test('the backend is asked every four hours whether the event is closed, and each time once it is', async () => {
  updatePreferences({ eventID: ONLINE_DEMO_360_EVENT_ID, eventAccessKey: ONLINE_DEMO_360_KEY })
  storageDel(MMKV_TIME_LAST_CHECKED_EVENT_STATUS)
  const ask = async (time: string) => {
    setDate(`2024-03-05T${time}`)
    const { eventClosed } = await newBackendEventStatus()
    return [eventClosed, (await cloud.calls('events')).length]
  }
  expect(await ask('09:00:00')).toEqual([false, 0])
  expect(await ask('12:00:00')).toEqual([false, 0])
  expect(await ask('13:00:01')).toEqual([false, 1])
  expect(await ask('17:00:00')).toEqual([false, 1])

  const owner = { userToken: account.token, accessKey: ONLINE_DEMO_360_KEY, ...thisDevice }
  const closing = { ...owner, env: event.env, eventID: ONLINE_DEMO_360_EVENT_ID, status: 'finished' } as const
  await changeStatusEvent({ ...closing, applyToAll: true })
  expect(await ask('17:00:02')).toEqual([true, 3])
  expect(await ask('17:00:03')).toEqual([true, 4])
})
