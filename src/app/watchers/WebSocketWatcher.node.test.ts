import { afterEach, beforeEach, expect, test } from 'vitest'
import files from '../../../cloud/events/examples/files.ts'
import mosaic from '../../../cloud/events/examples/mosaic.ts'
import ordinary from '../../../cloud/events/examples/ordinary.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { setSpeed, sleep } from '../../core/clock.ts'
import { callBackend } from '../../core/internet/backend.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { readPaths } from '../../event/files/assets.ts'
import { removeTemplates } from '../../event/files/liveOverlays.ts'
import { readRemoved } from '../../event/files/removedTemplates.ts'
import { fillCell, getGrid, isFree, type MosaicCell, readCells } from '../../event/mosaicCells.ts'
import { dataUploader } from '../../event/sync/dataUploader.ts'
import { readOwnWrites, sendOwnWrites } from '../../event/sync/ownWrites.ts'
import { readMissed } from '../../event/sync/readMissed.ts'
import { StateManager } from '../../event/sync/StateManager.ts'
import { UpdatingEventData } from '../../event/sync/UpdatingEventData.ts'
import { sendTemplate } from '../../event/uploads/sendFiles.ts'
import { deviceInfo } from '../../platform/device.ts'
import { exists, externalFiles, remove, write } from '../../platform/files.ts'
import { addItemToQueue, readQueue, setQueue } from '../../queue/records.ts'
import { SendOutQueue } from '../../queue/SendOutQueue.ts'
import { uploadCreds } from '../../queue/uploadCreds.ts'
import { cloud } from '../../test/cloud.ts'
import { startLiveServer } from '../../test/liveServer.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { WebSocketWatcher } from './WebSocketWatcher.ts'

let server: Awaited<ReturnType<typeof startLiveServer>>
let stop = () => {}

beforeEach(async () => {
  setSpeed(1)
  server = await startLiveServer()
  // A run of the test before may have just ended.
  await expect.poll(() => UpdatingEventData.shared.isProcesssing).toBe(false)
  setPreferences({ ...defaultPreferences, ...onlineEvent, env: server.address })
  stop = WebSocketWatcher()
  await connected(1)
})
afterEach(async () => {
  stop()
  await server.stop()
})

const connected = (times: number) => expect.poll(() => server.guests.length).toBe(times)
const send = (text: unknown) => server.io.emit('live', text)
const change = (data: unknown, id_event: unknown = onlineEvent.eventID) =>
  JSON.stringify({ id_event, type: 'event', data })
const name = (value: string) => change([{ key: 'event_name', value }])

test("what another device changes shows here, and comes with the event's next load", async () => {
  const { id: eventID, accessKey } = ordinary
  const load = () => loadEventFromJSON({ env: 'prod', eventID, accessKey })
  expect(await load()).toBe(true)
  const changes = { id_event: String(eventID), event_name: '007', countdown_photos: '8', show_slomo: 'true' }
  const expected = { eventName: '007', countdownPhotos: 8, showSlomo: true }
  expect(readPreferences()).not.toMatchObject(expected)
  const parts = Object.entries(changes).map(([name, value]) => ({ name, value }))
  // Again, should the booth not have been connected yet.
  const change = async () => {
    await callBackend(readPreferences(), ['events'], { method: 'POST', parts })
    await sleep(500)
    return readPreferences()
  }
  await expect.poll(change).toMatchObject(expected)
  expect(await load()).toBe(true)
  expect(readPreferences()).toMatchObject(expected)
})

test('files that could not be had when the event was opened come with the next connection', async () => {
  const { id: eventID, accessKey } = files
  await cloud.fail('events', { status: 500, only: '/assets/' })
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey })).toBe(true)
  const find = () => {
    const { appBrandingEventLogo, countdownFile, selectedVideoFilters } = readPreferences()
    return [
      appBrandingEventLogo,
      countdownFile,
      selectedVideoFilters.some(({ effect }) => effect === VideoEffect.PREROLL),
    ]
  }
  expect(find()).toEqual([null, null, false])
  await cloud.mend('events')
  stop()
  stop = WebSocketWatcher()
  await expect.poll(find).toEqual([expect.any(String), expect.any(String), true])
})

test('one background that could not be had comes to the others', async () => {
  const { id: eventID, accessKey } = files
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey })).toBe(true)
  const [first = ''] = readPaths(readPreferences(), 'bg_background_files_user')
  await remove(first)
  stop()
  stop = WebSocketWatcher()
  await expect.poll(() => exists(first)).toBe(true)
})

test('a booth that changes the columns of the mosaic gets the cells of the new wall', async () => {
  expect(await loadEventFromJSON({ env: 'prod', eventID: mosaic.id, accessKey: mosaic.accessKey })).toBe(true)
  // Who has just connected reads all that it has missed.
  await sleep(1000)
  // The wall was just emptied, and the booth takes what it hears of the wall for an echo.
  for (const columns of [5, 4]) {
    dataUploader([{ key: 'mosaic_export_data', val: readPreferences().mosaicExportData }])
    dataUploader([{ key: 'mosaic_layout_columns', val: columns }])
    await expect.poll(() => getGrid(readCells(readPreferences())).width).toBe(columns)
  }
})

test('photos that two booths put onto the wall without hearing of each other are all on it', async () => {
  const event = { env: 'prod', eventID: mosaic.id, accessKey: mosaic.accessKey }
  expect(await loadEventFromJSON(event)).toBe(true)
  stop()
  const [own, next] = readCells(readPreferences()).filter(isFree) as [MosaicCell, MosaicCell]
  const theirs = readCells(readPreferences()).map((cell) =>
    cell.column === next.column && cell.row === next.row ? { ...cell, value: 'theirs.jpg' } : cell,
  )
  await cloud.fail('events', { status: 503, only: 'POST' })
  fillCell({ ...own, value: 'own.jpg' })
  await expect.poll(readOwnWrites).toEqual([])
  await cloud.mend('events')
  const parts = [
    { name: 'id_event', value: String(mosaic.id) },
    { name: 'mosaic_export_data', value: JSON.stringify(theirs) },
  ]
  await callBackend(readPreferences(), ['events'], { method: 'POST', parts })

  stop = WebSocketWatcher()
  const photos = () => readCells(readPreferences()).flatMap(({ value }) => value ?? [])
  await expect.poll(photos).toEqual(['own.jpg', 'theirs.jpg'])
  await sendOwnWrites()
  await loadEventFromJSON(event)
  expect(photos()).toEqual(['own.jpg', 'theirs.jpg'])

  // What somebody has taken off the wall meanwhile stays away.
  stop()
  parts[1] = { name: 'mosaic_export_data', value: JSON.stringify(theirs) }
  await callBackend(readPreferences(), ['events'], { method: 'POST', parts })
  stop = WebSocketWatcher()
  await expect.poll(photos).toEqual(['theirs.jpg'])
})

test.each([
  ['right after one from here', 0, true],
  ['later, from a booth that has not heard of it', 2500, false],
])('photos stay on the wall when another one comes %s', async (_, gap, hasHeard) => {
  const event = { env: 'prod', eventID: mosaic.id, accessKey: mosaic.accessKey }
  await fetch(`${cloud.address}/events/settings/${mosaic.id}/example`, { method: 'POST' })
  expect(await loadEventFromJSON(event)).toBe(true)
  await sleep(1000)
  const before = readCells(readPreferences())
  const [first, theirs, next] = before.filter(isFree) as [MosaicCell, MosaicCell, MosaicCell]
  fillCell({ ...first, value: 'first.jpg' })
  await sendOwnWrites()
  await sleep(gap)
  const cells = hasHeard ? readCells(readPreferences()) : before
  const wall = JSON.stringify(cells.with(before.indexOf(theirs), { ...theirs, value: 'theirs.jpg' }))
  cloud.changeSettings(mosaic.id, { mosaic_export_data: wall })
  const photos = () => readCells(readPreferences()).flatMap(({ value }) => value ?? [])
  await expect.poll(photos).toEqual(['first.jpg', 'theirs.jpg'])
  fillCell({ ...next, value: 'next.jpg' })
  await sendOwnWrites()
  await loadEventFromJSON(event)
  expect(photos()).toEqual(['first.jpg', 'theirs.jpg', 'next.jpg'])
})

test('what others changed while the line was down comes later, and costs no change made here', async () => {
  const { id: eventID, accessKey } = ordinary
  const readTemplates = () => readPreferences().videoTemplateDesign.templateID
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey })).toBe(true)
  await sleep(1000)
  const [before, event] = [readTemplates(), readPreferences()]
  stop()
  const uri = `${externalFiles}/resources/frame.png`
  await write(uri, 'a frame')
  await sendTemplate(event, { key: 'video', file: { uri, name: 'frame.png', type: 'image/png' }, val: uri })
  const theirs = { id_event: String(eventID), event_name: 'Theirs', countdown_video: '6', beep_sounds: 'true' }
  const parts = Object.entries(theirs).map(([name, value]) => ({ name, value }))
  expect((await callBackend(event, ['events'], { method: 'POST', parts })).ok).toBe(true)
  await cloud.fail('events', { status: 503, only: 'POST' })
  await dataUploader([{ key: 'show_slomo', val: true }])
  await cloud.mend('events')

  await cloud.fail('events', { delay: 300, only: '/events/qr' })
  await cloud.forget('events')
  stop = WebSocketWatcher()
  const isAsked = async () => (await cloud.calls('events')).some(({ path }) => path.endsWith('/qr'))
  await expect.poll(isAsked).toBe(true)
  dataUploader([{ key: 'countdown_video', val: 3 }])
  const expected = { eventName: 'Theirs', beepSounds: true, countdownVideo: 3, showSlomo: true }
  await expect.poll(() => readPreferences()).toMatchObject(expected)
  await expect.poll(() => readTemplates().length).toBe(before.length + 1)

  await cloud.mend('events')
  expect(await loadEventFromJSON({ env: 'prod', eventID, accessKey })).toBe(true)
  expect(readPreferences()).toMatchObject(expected)
  // What the booth already has is no news.
  expect(await readMissed()).toEqual([])

  stop()
  await fetch(`${cloud.address}/events/settings/${eventID}/example`, { method: 'POST' })
  stop = WebSocketWatcher()
  await expect.poll(readTemplates).toEqual(before)
})

test('what the backend takes or gives in vain comes later, though the connection stands', async () => {
  await cloud.fail('events', { status: 503, only: '/overlays' })
  expect(await loadEventFromJSON({ env: 'prod', eventID: mosaic.id, accessKey: mosaic.accessKey })).toBe(true)
  const readTemplates = () => readPreferences().photoTemplateDesign.templateID
  // The booth has read the event once more, as always when it has just connected.
  await sleep(2000)
  expect(readTemplates()).toEqual([])
  await cloud.fail('events', { status: 503, only: 'POST' })
  await dataUploader([{ key: 'show_slomo', val: true }])
  expect(readOwnWrites()).toHaveLength(1)
  await cloud.mend('events')
  setSpeed(100)
  await expect.poll(readOwnWrites, { timeout: 5000 }).toEqual([])
  await expect.poll(() => readTemplates().length).toBeGreaterThan(0)

  setSpeed(1)
  await cloud.fail('events', { status: 503, only: 'DELETE' })
  await removeTemplates(readPreferences().photoTemplateDesign.previews)
  await expect.poll(async () => (await cloud.calls('events')).at(-1)).toMatchObject({ method: 'DELETE', status: 503 })
  await cloud.mend('events')
  setSpeed(100)
  await expect.poll(() => readRemoved(readPreferences())).toEqual([])
  await fetch(`${cloud.address}/events/settings/${mosaic.id}/example`, { method: 'POST' })
})

test('the backend is asked nothing while all is well, and ever more rarely when something fails for good', async () => {
  expect(await loadEventFromJSON({ env: 'prod', eventID: ordinary.id, accessKey: ordinary.accessKey })).toBe(true)
  await sleep(2000)
  const countCalls = async (minutes: number) => {
    await cloud.forget('events')
    setSpeed(300)
    await sleep(minutes * 60_000)
    setSpeed(1)
    return (await cloud.calls('events')).length
  }
  expect(await countCalls(10)).toBe(0)
  await cloud.fail('events', { torn: true })
  await dataUploader([{ key: 'show_slomo', val: true }])
  const [soon, later] = [await countCalls(10), await countCalls(20)]
  await cloud.mend('events')
  expect(soon).toBeGreaterThan(1)
  expect(later).toBeLessThan(4)
})

test('the booth tells the backend who it is', () => {
  expect(server.guests[0]?.handshake).toMatchObject({
    headers: { authorization: `Bearer ${onlineEvent.eventToken}` },
    query: { id_event: String(onlineEvent.eventID), finger_print: deviceInfo.id },
  })
})

test('what is no change costs none of the others', async () => {
  const noise = ['{', 'null', '[]', '7', '{}', undefined, { id_event: 1 }, change(null), change({ key: 'phone' })]
  for (const text of [...noise, '{"type":"template"}', '{"type":"template","data":[null]}']) send(text)
  send(change([{ key: 'event_name', value: 'Of another event' }], 7))
  send(change([null, 7, [], { value: 'x' }, { key: 5, value: 'x' }, { key: 'event_name', value: '0042' }], '218900'))
  await expect.poll(() => readPreferences().eventName).toBe('0042')
})

test('a template joins those of the event', async () => {
  send(JSON.stringify({ type: 'template', data: [{ id: 77, template_type: 'video' }] }))
  await expect.poll(() => readPreferences().videoTemplateDesign.templateID).toEqual([77])
})

test('changes wait for the updater, and follow each other', async () => {
  UpdatingEventData.shared.isProcesssing = true
  send(
    change([
      { key: 'event_name', value: 'First' },
      { key: 'countdown_photos', value: '7' },
    ]),
  )
  send(name('Second'))
  await sleep(1000)
  expect(readPreferences().eventName).toBe(defaultPreferences.eventName)
  UpdatingEventData.shared.isProcesssing = false
  await expect.poll(() => readPreferences()).toMatchObject({ eventName: 'Second', countdownPhotos: 7 })
})

test('a change of the same setting here is newer than one that waits', async () => {
  UpdatingEventData.shared.isProcesssing = true
  send(
    change([
      { key: 'event_name', value: 'Theirs' },
      { key: 'countdown_photos', value: '7' },
    ]),
  )
  await sleep(300)
  UpdatingEventData.shared.updateEventData([{ key: 'event_name', val: 'Ours' }])
  await expect.poll(() => readPreferences()).toMatchObject({ eventName: 'Ours', countdownPhotos: 7 })
})

test('what comes of a setting whose change is on its way is an echo, and all else is news', async () => {
  StateManager.shared.setIsUpdating(true, ['countdown_photos'])
  send(
    change([
      { key: 'countdown_photos', value: '7' },
      { key: 'event_name', value: 'News' },
    ]),
  )
  await expect.poll(() => readPreferences().eventName).toBe('News')
  StateManager.shared.setIsUpdating(false, ['countdown_photos'])
  expect(readPreferences().countdownPhotos).toBe(defaultPreferences.countdownPhotos)
})

test('nothing of an event reaches the next one', async () => {
  UpdatingEventData.shared.isProcesssing = true
  send(name('Of the first'))
  await sleep(300)
  updatePreferences({ eventID: 218901 })
  await connected(2)
  expect(server.guests.map(({ connected }) => connected)).toEqual([false, true])
  UpdatingEventData.shared.isProcesssing = false
  server.guests[1]?.emit('live', change([{ key: 'countdown_photos', value: '7' }], 218901))
  await expect.poll(() => readPreferences().countdownPhotos).toBe(7)
  await sleep(700)
  expect(readPreferences().eventName).toBe(defaultPreferences.eventName)
  setPreferences(defaultPreferences)
  await expect.poll(() => server.guests[1]?.connected).toBe(false)
})

test('a lost connection stops no photo, and starts nothing that was stopped on purpose', async () => {
  updatePreferences({ env: onlineEvent.env })
  await uploadCreds()
  updatePreferences({ env: server.address })
  await connected(2)
  setQueue([])
  for (const number of [1, 2]) {
    const name = `${number}-20260912-201500.000-photo-6x4`
    await write(`${externalFiles}/gallery/${name}.jpg`, 'a picture')
    await write(`${externalFiles}/gallery/thumbnails/${name}.png`, 'a small picture')
    await addItemToQueue(`${externalFiles}/gallery/${name}.jpg`, [])
  }
  const uploaded = () => readQueue()?.map(({ sharing }) => sharing[0]?.uploaded)
  const queue = SendOutQueue.shared
  const begun = () => expect.poll(async () => (await cloud.calls('storage')).length).toBeGreaterThan(0)
  await cloud.fail('storage', { delay: 300, only: 'PUT' })

  queue.catchUp()
  await begun()
  await queue.stop()
  server.io.disconnectSockets()
  await sleep(2000)
  expect([queue.isBusy, uploaded()]).toEqual([false, [true, false]])

  setSpeed(100)
  await connected(3)
  queue.catchUp()
  server.io.disconnectSockets()
  await expect.poll(() => readQueue()?.every(({ sharing }) => sharing[0]?.finished)).toBe(true)
})
