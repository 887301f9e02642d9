/*
 * Takes a booth through the end of an event against the test cloud and compares store, event
 * files, album, route and requests before and after. `openEvening` builds the state of a used
 * booth; then `closeEvent` or `exitEvent` has to answer 'left', 'refused' or 'statisticsLeft', and
 * the checks show whether the booth kept or lost its data to match. The tests share one store and
 * one cloud, so `beforeEach` puts both back. Files are not cleared there.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setSpeed, sleep } from '../../core/clock.ts'
import {
  ONLINE_DEMO_360_EVENT_ID,
  ONLINE_DEMO_360_KEY,
  ONLINE_DEMO_PB_EVENT_ID,
  ONLINE_DEMO_PB_KEY,
} from '../../core/constants.ts'
import { KalvionSessionType, SharingAction } from '../../core/enums.ts'
import { on } from '../../core/events.ts'
import { getGuestFolder } from '../../core/guest.ts'
import { writeToAlbum } from '../../core/media/album.ts'
import { defaultPreferences, readPreferences, updatePreferences } from '../../core/preferences.ts'
import * as keys from '../../core/storageKeys.ts'
import { storageDel, storageGet, storageSet } from '../../core/store.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { externalFiles, list, write } from '../../platform/files.ts'
import { addItemToQueue, readQueue } from '../../queue/records.ts'
import { noteResult } from '../../queue/results.ts'
import { uploadCreds } from '../../queue/uploadCreds.ts'
import { getRoute, reset } from '../../shell/navigation.ts'
import * as statistics from '../../statistics/statistics.ts'
import { cloud } from '../../test/cloud.ts'
import { EventFolders } from '../folders.ts'
import { loadEventFromJSON } from '../loadEvent.ts'
import { closeEvent, exitEvent, sendQueue } from './closeEvent.ts'
import { countUnfinished } from './unfinished.ts'

/**
 * `openEvening` derives the thumbnail's path from this one, so it needs the `gallery/` part and
 * the `.jpg` ending.
 */
const picture = `${externalFiles}/gallery/1-20260912-201500.000-photo-6x4.jpg`
const event = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY }
const choice = { forAll: false, withAlbum: false, alreadyClosed: false }

/**
 * What the booth keeps, by its key. The landing screen goes on in the last event's language, and the list of all AI scenes
 * serves the next event, too.
 */
const readStore = () =>
  Object.values(keys)
    .filter((key) => key !== keys.MMKV_PREF_LANGUAGE && key !== keys.MMKV_AI_TEMPLATES)
    .map((key) => [key, storageGet(key)])

/**
 * A folder that does not exist counts as empty through the default `[]`. Subfolders are dropped,
 * since leaving makes the empty layout again and `gallery` then holds `thumbnails`.
 */
async function listEventFiles() {
  const found = await Promise.all(EventFolders.map((folder) => list(`${externalFiles}/${folder}`)))
  return found.flatMap((entries = []) => entries.filter(({ isFolder }) => !isFolder).map(({ path }) => path))
}

const uploads = async () => (await cloud.calls('storage')).filter(({ method }) => method === 'PUT')
const statusChanges = async () => (await cloud.calls('events')).filter(({ method }) => method === 'PUT')

/** An evening after its last photo, with one result whose guests have just left. */
async function openEvening() {
  expect(await loadEventFromJSON(event)).toBe(true)
  await uploadCreds()
  // The second path becomes `gallery/thumbnails/1-20260912-201500.000-photo-6x4.png`: another
  // folder and another ending.
  for (const path of [picture, picture.replace('gallery/', 'gallery/thumbnails/').replace('.jpg', '.png')])
    await write(path, 'a picture')
  await write(`${getGuestFolder()}/shot.jpg`, 'a shot')
  await writeToAlbum(picture)
  await addItemToQueue(picture, [])
  await noteResult({ mediaPath: picture, sessionType: KalvionSessionType.photo })
  // Two more keys that `forgetEvent` has to delete. Without a value here, the comparison of the
  // store could not tell whether it does.
  for (const key of [keys.MMKV_LOW_RAM, keys.MMKV_MIRTELO_USED]) storageSet(key, 'true')
  // Starts from the closing screen, so that a refusal shows as this route unchanged.
  reset('CloseEvent')
}

beforeEach(async () => {
  vi.restoreAllMocks()
  setSpeed(100)
  // Faults and recorded calls would otherwise reach the next test, which counts requests from
  // zero.
  for (const service of ['events', 'storage']) {
    await cloud.mend(service)
    await cloud.forget(service)
  }
  // All keys go, then queue and preferences get the values with which `forgetEvent` ends. That is
  // why the store before an event can equal the store after it.
  for (const key of Object.values(keys)) storageDel(key)
  storageSet(keys.MMKV_QUEUE, '[]')
  storageSet(keys.MMKV_PREFERENCES, JSON.stringify(defaultPreferences))
})

test('a closed event leaves nothing behind, and its last upload does not reach the next one', async () => {
  const before = readStore()
  await openEvening()
  // The delay keeps the upload open long enough for closing to begin in the middle of it.
  await cloud.fail('storage', { delay: 300, only: 'PUT' })
  // The listener has to be there before `sendQueue` starts, or the first progress could pass
  // unheard and the test would hang.
  const begun = new Promise((resolve) => on('putAWSObjectProgress', resolve))
  sendQueue()
  await begun

  expect(await closeEvent({ ...choice, withAlbum: true })).toBe('left')
  expect(await uploads()).toMatchObject([{ status: 200 }, { status: 200 }])
  expect(await statusChanges()).toMatchObject([{ query: { apply_all: 'false', status: 'active' } }])
  expect(getRoute()).toBe('Landingscreen')
  expect(readStore()).toEqual(before)
  expect(await listEventFiles()).toEqual([])
  // Polled, because the guests' folder may be emptied only after closing has answered.
  await expect.poll(() => list('/kalvion/cache/guests')).toEqual([])
  expect(await list('/kalvion/album')).toEqual([])

  // The same event again, for which the run would have gone on.
  expect(await loadEventFromJSON(event)).toBe(true)
  // Gives a run that was not really stopped the time to send again. The count below must stay at
  // the two uploads from before.
  await sleep(5000)
  expect(readQueue()).toEqual([])
  expect(await uploads()).toHaveLength(2)
})

// `alreadyClosed` is true for the first two faults to show that it does not help when the backend
// gives no clear answer. With a 403 it decides: false is refused here, true may leave in a later
// test.
test.each([
  { fault: 'a backend that fails', failure: { status: 503 }, alreadyClosed: true },
  { fault: 'a lost answer', failure: { torn: true, only: 'PUT' }, alreadyClosed: true },
  { fault: 'a refusal', failure: { status: 403, only: 'PUT' }, alreadyClosed: false },
])('$fault changes nothing, and uploads go on', async ({ failure, alreadyClosed }) => {
  await openEvening()
  // Taken after the evening is set up and before the fault, so any difference comes from the
  // refused closing.
  const [before, files] = [readStore(), await listEventFiles()]
  await cloud.fail('events', failure)
  expect(await closeEvent({ ...choice, withAlbum: true, alreadyClosed })).toBe('refused')
  expect(readStore()).toEqual(before)
  expect(await listEventFiles()).toEqual(files)
  expect(await list('/kalvion/album')).toHaveLength(1)
  expect(getRoute()).toBe('CloseEvent')
  // The test does not call `sendQueue` itself. It polls, since the uploads may still be on their
  // way when closing is refused.
  await expect.poll(uploads).toHaveLength(2)
})

test('statistics that the backend does not get are lost only when the operator says so', async () => {
  await openEvening()
  // False stands for statistics that did not arrive. Only this step fails, the cloud itself works.
  const upload = vi.spyOn(statistics, 'uploadStats').mockResolvedValue(false)
  expect(await closeEvent(choice)).toBe('statisticsLeft')
  expect(readPreferences().eventID).toBe(218900)
  expect(await closeEvent({ ...choice, withoutStatistics: true })).toBe('left')
  // `choice` has `withAlbum: false`, so the picture outlives the event in the album.
  expect(await list('/kalvion/album')).toHaveLength(1)

  // A sharing station's count too, a test event's don't.
  await openEvening()
  updatePreferences({ onlineSyncMode: true })
  expect(await exitEvent()).toBe('statisticsLeft')
  updatePreferences({ isTestingEvent: true })
  // Forgets the spy's calls but not its answer: the upload would still fail, and the test event is
  // left all the same.
  upload.mockClear()
  expect(await exitEvent()).toBe('left')
  expect(readPreferences()).toEqual(defaultPreferences)
})

test('an event that another device has closed can be left, also when the backend takes no more changes', async () => {
  const other = { env: 'prod', eventID: ONLINE_DEMO_360_EVENT_ID, accessKey: ONLINE_DEMO_360_KEY }
  const refusal = { status: 403, only: 'PUT' }
  await loadEventFromJSON(event)
  await cloud.fail('events', refusal)
  expect(await closeEvent({ ...choice, alreadyClosed: true })).toBe('left')

  // Without this the 403 would also hit the PUT below that closes the other event.
  await cloud.mend('events')
  await loadEventFromJSON(other)
  const { env, userToken } = readPreferences()
  // Plays the other device: the backend has the event closed while this booth's own state says
  // nothing of it.
  await fetch(`${env}/events/${userToken}/${other.eventID}?status=closed&apply_all=true`, { method: 'PUT' })
  await cloud.fail('events', refusal)
  // `alreadyClosed` is false this time, so it is the backend's knowledge of the event that lets
  // the booth leave.
  expect(await closeEvent(choice)).toBe('left')
})

// The failures hit only GET requests, so what is tested is how closing reads the answer about the
// event. Leaving needs a clear one; a busy, broken or torn answer is no proof that the event is
// gone.
test.each([
  { what: 'a deleted event can be left', outcome: 'left' },
  { what: 'so can one of the older backend', event: { eventToken: null }, outcome: 'left' },
  { what: 'while the backend is busy, nobody knows', failure: { status: 429, only: 'GET' }, outcome: 'refused' },
  { what: 'while it is broken, neither', failure: { status: 503, only: 'GET' }, outcome: 'refused' },
  { what: 'nor without its whole answer', failure: { torn: true, only: 'GET' }, outcome: 'refused' },
])('$what', async ({ event: more, failure = {}, outcome }) => {
  await loadEventFromJSON(event)
  // No backend knows this one.
  updatePreferences({ eventID: 4711, ...more })
  await cloud.fail('events', failure)
  expect(await closeEvent(choice)).toBe(outcome)
  // Leaving restores the default preferences, whose `eventID` is null. A refusal keeps 4711.
  expect(readPreferences().eventID).toBe(outcome === 'left' ? null : 4711)
})

test('the backend learns the last changes of settings before the event is left', async () => {
  await openEvening()
  await cloud.fail('events', { delay: 200, only: 'POST' })
  dataUploader([{ key: 'countdown_photos', val: 4 }])
  await sleep(5000)
  // No pause follows, so this change is still unsent when `exitEvent` begins. `forgetEvent` has to
  // wait for the own writes before it deletes their key.
  dataUploader([{ key: 'beep_sounds', val: false }])
  expect(await exitEvent()).toBe('left')
  const sent = (await cloud.calls('events')).filter(({ path }) => path === '/prod/events')
  // An array has to match in length too, so there are exactly two requests, in the order of the
  // changes. Values travel as text: 4 as '4', false as 'false'.
  expect(sent).toMatchObject([{ body: { countdown_photos: '4' } }, { body: { beep_sounds: 'false' } }])
  expect(readPreferences()).toEqual(defaultPreferences)
})

test('a request that failed and waits for another try is pending and failed', () => {
  const request = { action: SharingAction.aws, uploaded: false, cloudOrigin: false }
  const sharing = [
    { ...request, finished: true, error: null },
    { ...request, finished: false, error: null },
    { ...request, finished: false, error: 500 },
  ]
  // The second and third requests are unfinished, which makes 2 pending. Only the third has an
  // error, which makes 1 failed, so it counts in both.
  expect(countUnfinished([{ path: '1.jpg', insertTime: 1, sharing }])).toEqual({ pending: 2, failed: 1 })
  expect(countUnfinished([])).toEqual({ pending: 0, failed: 0 })
})
