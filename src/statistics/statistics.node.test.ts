/*
 * Runs the statistics against a test cloud that logs its calls and can be told to fail or to
 * answer late. Most tests use the newer form, a list of entries that are sent one by one once
 * their files are online; those for the older backend store one record that is sent whole.
 * Storage, preferences, clock and cloud are shared, so they are set anew before each test. Results
 * are read from two sides: what is stored in the booth and what reached the cloud.
 */
import { beforeEach, expect, test } from 'vitest'
import { account, type Event } from '../../cloud/events/event.ts'
import closed from '../../cloud/events/examples/closed.ts'
import french from '../../cloud/events/examples/french.ts'
import old from '../../cloud/events/examples/old/old.ts'
import ordinary from '../../cloud/events/examples/ordinary.ts'
import { setDate, setSpeed } from '../core/clock.ts'
import { NEW_API_KALVION_PROD } from '../core/constants.ts'
import { type BackendEventRecord, readJsonEvent, thisDevice } from '../core/internet/backend.ts'
import { getLog } from '../core/log/debugLog.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../core/preferences.ts'
import { MMKV_TIME_LAST_CHECKED_EVENT_STATUS } from '../core/storageKeys.ts'
import { storageDel } from '../core/store.ts'
import { cloud } from '../test/cloud.ts'
import type { StatEntry } from './entries.ts'
import type { OfflineStatsRecord } from './record.ts'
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

/**
 * The token comes from the cloud's own answer, so that it fits the event. This is a call too and
 * has to be forgotten before calls are counted.
 */
const readEvent = async ({ id, accessKey }: Event) => {
  const { token } = (await readJsonEvent({ env: 'prod', eventID: id, accessKey })) as BackendEventRecord
  return { eventID: id, eventAccessKey: accessKey, eventToken: token }
}

/**
 * The end of the name carries the session type: "photo-6x4.jpg" is recorded as "photo", and `gif`
 * as "gif_animated".
 */
const nameOf = (guest: number, type = 'photo-6x4.jpg') => `${guest}-20240305-090700.000-${type}`
const pathOf = (guest: number, type?: string) => `/kalvion/files/gallery/${nameOf(guest, type)}`
const gif = 'gif_animated.mp4'

const entries = () => JSON.parse(getStatistics() ?? '') as StatEntry[]
const record = () => (JSON.parse(getStatistics() ?? '') as OfflineStatsRecord).session_data
/**
 * Refused calls are in the list as well, in the order in which they came.
 */
const sent = async () => (await cloud.calls('events')).map(({ body, status }) => [(body as StatEntry).file, status])

/** Shares of files that are online: they are due. */
async function share(...guests: number[]) {
  for (const guest of guests) {
    // The share has to come first: marking a file as online changes entries that exist and
    // remembers no names for later ones.
    await updateStats(pathOf(guest), 'QR')
    updateStatFileUploaded([nameOf(guest)])
  }
}

beforeEach(async () => {
  setSpeed(0)
  setDate(new Date(2024, 2, 5, 9, 7))
  // Faults of the last test must be gone before the event is read.
  await cloud.mend('events')
  const event = { env: NEW_API_KALVION_PROD, userToken: account.token, ...(await readEvent(ordinary)) }
  setPreferences({ ...defaultPreferences, ...event })
  // An empty list still counts as statistics and chooses the newer form. With nothing stored,
  // shares would be ignored.
  addEventStats([])
  await cloud.forget('events')
})

test('each share of a file is an entry, which the backend gets once the file is online', async () => {
  await updateStats(pathOf(1), '')
  await updateStats(pathOf(1), 'SMS', '+34600111222')
  await updateStats(pathOf(2, gif), 'airdrop')
  // A cancelled session has no file, and so makes no entry in this form.
  await updateStats(null, 'Cancel')
  expect(entries().map(({ sharing, session_type, recipients }) => [sharing, session_type, recipients])).toEqual([
    ['', 'photo', '[]'],
    ['sms', 'photo', '["+34600111222"]'],
    ['airdrop', 'gif_animated', '[]'],
  ])
  // Having nothing due is a success, not a failure: none of the three entries belongs to a file
  // that is online.
  expect(await uploadStats()).toBe(true)
  expect(await sent()).toEqual([])

  updateStatFileUploaded([nameOf(2, gif)])
  expect(await uploadStats()).toBe(true)
  expect(entries().map(({ uploaded }) => uploaded)).toEqual([false, false, true])
  const [call, ...others] = await cloud.calls('events')
  expect(others).toEqual([])
  expect([call?.method, call?.path]).toEqual(['POST', '/prod/analytics'])
  // The order of the fields counts too.
  expect(JSON.stringify(call?.body)).toBe(
    JSON.stringify({
      id_event: ordinary.id,
      token: account.token,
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

  // Somebody shares it from the gallery.
  await updateStats(pathOf(2, gif), 'QR')
  // The new entry is due without another call of `updateStatFileUploaded`, because it takes over
  // the online mark from the earlier entry of the same file.
  await uploadStats()
  expect(await sent()).toHaveLength(2)
})

test('what guests do during an upload is kept, and nothing is sent twice', async () => {
  // Guest 1 shares twice in the same second: the entries are equal.
  await share(1, 1, 2, 3)
  // Late answers keep the upload running while the lines below change the list.
  await cloud.fail('events', { delay: 50 })
  // The second call must not send the same entries again, yet it too answers true.
  const uploads = [uploadStats(), uploadStats()]
  removeSessionEntry(pathOf(2))
  await share(4)
  await updateStats(pathOf(5), 'General')
  // Guest 2 was deleted before its turn, and guest 4 came in time to be sent along. Guest 5 stays
  // behind because that file isn't online.
  expect(await Promise.all(uploads)).toEqual([true, true])
  expect((await sent()).map(([file]) => file)).toEqual([1, 1, 3, 4].map((guest) => nameOf(guest)))
  // The two equal entries of guest 1 both end up marked: each answer marks the first equal one
  // that is still due.
  expect(entries().map(({ file, uploaded }) => [file, uploaded])).toEqual([
    ...[1, 1, 3, 4].map((guest) => [nameOf(guest), true]),
    [nameOf(5), false],
  ])
})

test('a refused entry holds up no other and is sent again', async () => {
  await share(1, 2, 3)
  await cloud.fail('events', { status: 422, times: 1 })
  // One refusal makes the whole upload answer false, although the two entries behind it were
  // taken.
  expect(await uploadStats()).toBe(false)
  expect(await sent()).toEqual([
    [nameOf(1), 422],
    [nameOf(2), 200],
    [nameOf(3), 200],
  ])
  // Only the first entry is still due, so this round has a single one to send.
  expect(await uploadStats()).toBe(true)
  expect(entries().every(({ uploaded }) => uploaded)).toBe(true)
})

// Without any answer one attempt is enough to stop. With refusals it takes ten of the fifteen
// entries.
test.each([
  { fault: 'without an answer', failure: { torn: true }, asked: 1 },
  { fault: 'that refuses everything', failure: { status: 503 }, asked: 10 },
])('a backend $fault is soon left alone, and the next upload goes on behind', async ({ failure, asked }) => {
  const guests = Array.from({ length: 15 }, (_, index) => index + 1)
  await share(...guests)
  await cloud.fail('events', failure)
  expect(await uploadStats()).toBe(false)
  expect(await sent()).toHaveLength(asked)

  // The earlier calls are forgotten so that the list below holds those of the second upload alone.
  await cloud.forget('events')
  await cloud.mend('events')
  expect(await uploadStats()).toBe(true)
  const files = (await sent()).map(([file]) => file)
  // After ten refusals the next upload begins with guest 11, so entries at the front can't block
  // the rest for ever. The first ten follow later, which is why the files are sorted before they
  // are compared.
  expect(files[0]).toBe(nameOf(asked + 1))
  expect(files.toSorted()).toEqual(guests.map((guest) => nameOf(guest)).toSorted())
  const log = await getLog()
  expect(log).toContain(`Error uploading Stats for event with ID ${ordinary.id}. Error: `)
  expect(log).toContain(`Uploading Stats for event with ID ${ordinary.id}: success`)
  // The log may name the event by its ID, but neither its token, its access key nor the path of
  // the call.
  for (const secret of [readPreferences().eventToken, ordinary.accessKey, 'analytics'])
    expect(log).not.toContain(secret)
})

// The entry is due, but an upload that is switched off has nothing to do and so answers true.
test.each([{ isDemoEvent: true }, { gdprDisableUploads: true }])('nothing leaves the booth with %j', async (change) => {
  await share(1)
  updatePreferences(change)
  expect(await uploadStats()).toBe(true)
  expect(await sent()).toEqual([])
})

test('an answer for the last event changes nothing in the next one', async () => {
  // Read before the delay is set and before the calls are forgotten, since it would otherwise be
  // slowed down and counted.
  const next = await readEvent(french)
  await cloud.forget('events')
  await share(1, 2)
  await cloud.fail('events', { delay: 50 })
  const upload = uploadStats()
  // The event changes while the first answer is still on its way. Guest 2 of the old event is
  // never sent, because the new list replaces the old one.
  updatePreferences(next)
  addEventStats([])
  // The same file name as in the old event. The late answer still can't mark this entry, because
  // the compared text contains the event's ID.
  await share(1)
  expect(await upload).toBe(true)
  expect((await cloud.calls('events')).map(({ body }) => (body as StatEntry).id_event)).toEqual([
    ordinary.id,
    french.id,
  ])
  expect(entries()).toMatchObject([{ id_event: french.id, uploaded: true }])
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
/**
 * Storing an object with `session_data` chooses the older form for all later changes.
 */
const empty: OfflineStatsRecord = {
  session_data: { version: 1, station_id: 12, station_name: 'Booth', totals, data: [] },
}

test("an older backend's event has totals, and a record of each file", async () => {
  updatePreferences({ eventToken: null })
  addEventStats(empty)
  await updateStats(pathOf(1, gif), 'Email', 'emma@example.com')
  // An empty address adds neither to the total nor to the file's list, so both stay at one.
  await updateStats(pathOf(1, gif), 'Email', '')
  await updateStats(pathOf(1, gif), 'QR')
  await updateStats(pathOf(2, gif), 'Whatsapp', '+34600111222')
  // A file that enters the queue adds to no total. Its empty kind also keeps the word "gif",
  // though the list has entries by now.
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
  // The word for a GIF follows from the order of the calls: the first entry finds an empty list
  // and is "gif", guest 2 comes by a share and is "photoBurst".
  expect(files.map(({ type, telephone }) => [type, telephone])).toEqual([
    ['gif', []],
    ['photoBurst', ['+34600111222']],
    ['gif', []],
    ['photo', []],
  ])
  // Three of four files are left, but the QR share of the deleted one still counts.
  removeSessionEntry(pathOf(1, gif))
  expect(record().data).toHaveLength(3)
  expect(record().totals.shares_qr).toBe(1)
})

test('an older backend gets the whole record, whenever it has changed', async () => {
  const { id } = old.description.event
  updatePreferences({ eventToken: null, eventID: id, eventAccessKey: old.accessKey })
  addEventStats(empty)
  // The first upload is refused, so the record isn't taken as sent and must go out later.
  await cloud.fail('events', { status: 500, times: 1 })
  expect(await uploadStats()).toBe(false)
  for (const kind of ['QR', 'General'] as const) {
    await updateStats(pathOf(1), kind)
    // The second upload of each pair finds the record unchanged and makes no call. That leaves one
    // call for each kind after the refused one.
    expect([await uploadStats(), await uploadStats()]).toEqual([true, true])
  }
  const calls = await cloud.calls('events')
  expect(calls.map(({ status }) => status)).toEqual([500, 200, 200])
  expect(calls.at(-1)).toMatchObject({
    path: `/old/wp-json/kvnac/v1/event/${id}/`,
    query: { key: old.accessKey, version: '3' },
    body: JSON.parse(getStatistics() ?? ''),
  })
})

// Changes need stored statistics to start from, so a late share can't begin a new list for an
// event that is over.
test('after the event was left nothing is recorded', async () => {
  deleteStats()
  await share(1)
  expect(getStatistics()).toBe(undefined)
  expect(await uploadStats()).toBe(true)
})

test('the backend is asked every four hours whether the event is closed, and each time once it is', async () => {
  // Without a noted time, the first question only notes the present one and makes no call.
  storageDel(MMKV_TIME_LAST_CHECKED_EVENT_STATUS)
  const ask = async (time: string) => {
    setDate(`2024-03-05T${time}`)
    const { eventClosed } = await newBackendEventStatus()
    return [eventClosed, (await cloud.calls('events')).length]
  }
  // The time noted here is 09:00:00. Three hours later is too early, and 13:00:01 is one second
  // over the four hours, so the cloud is asked and that time is noted.
  expect(await ask('09:00:00')).toEqual([false, 0])
  expect(await ask('12:00:00')).toEqual([false, 0])
  expect(await ask('13:00:01')).toEqual([false, 1])
  // This is 3:59:59 after the last check, so the count of calls stays at one.
  expect(await ask('17:00:00')).toEqual([false, 1])

  updatePreferences({ eventID: closed.id, eventAccessKey: closed.accessKey })
  // Four hours and one second have passed again. A closed event notes no new time, so the question
  // one second later goes to the cloud as well.
  expect(await ask('17:00:02')).toEqual([true, 2])
  expect(await ask('17:00:03')).toEqual([true, 3])
})
