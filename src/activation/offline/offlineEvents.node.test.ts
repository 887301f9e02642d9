import { beforeEach, expect, test } from 'vitest'
import { zip } from '../../../host/files/zip.ts'
import { changeStatusEvent } from '../../core/internet/backend.ts'
import { loadTemplateAndOverlay } from '../../core/media/templates.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import * as keys from '../../core/storageKeys.ts'
import { storageDel, storageGet, storageSet } from '../../core/store.ts'
import { exists, externalCache, externalFiles, list, put, read } from '../../platform/files.ts'
import { cloud } from '../../test/cloud.ts'
import { clearUserFolders } from '../folders.ts'
import { loadEventFromJSON } from '../loadEvent.ts'
import { checkStatusEvent, copyDemoEvent, downloadZip } from './offlineEvents.ts'

const event = { env: '', eventID: 200201, accessKey: 'oldkey-200201', fromZip: true }
const call = { ...event, androidID: 'device', deviceName: 'Booth 1' }
const description = {
  event: { id: 9, status: 'active', name: 'Ball', language: 'en' },
  session: { available_types: ['video'] },
  ...{ screen_timeouts: {}, sharing: {}, printing: {} },
}

/** Puts an archive in place of a download. */
const keep = (files: Record<string, string>, end?: number) => {
  const bytes = zip(Object.entries(files).map(([name, text]) => ({ name, data: Buffer.from(text) })))
  return put(`${externalCache}/event.zip`, new Blob([new Uint8Array(bytes.subarray(0, end))]))
}

/** All files of events. */
const listFiles = async () => {
  const names: string[] = []
  const look = async (folder: string) => {
    for (const { path, isFolder } of (await list(folder)) ?? []) {
      if (isFolder) await look(path)
      else names.push(path.replace(`${externalFiles}/`, ''))
    }
  }
  for (const folder of ['event', 'config']) await look(`${externalFiles}/${folder}`)
  return names
}

/** Until something has settled: the sounds that the preferences name and the disk lacks. */
async function watchSound(work: Promise<unknown>) {
  const missed: string[] = []
  const soundOf = () => String(readPreferences().selectedVideoFilters[0]?.uri)
  let isOver = false
  work.finally(() => {
    isOver = true
  })
  while (!isOver) {
    const sound = soundOf()
    if (!(await exists(sound)) && sound === soundOf()) missed.push(sound)
  }
  return missed
}

beforeEach(async () => {
  for (const key of Object.values(keys)) storageDel(key)
  await clearUserFolders()
  await cloud.forget('events')
})

test('an event of the older backend is downloaded, loaded and begun', async () => {
  storageSet(keys.MMKV_QUEUE, '["an earlier photo"]')
  expect(await downloadZip(call)).toBe(200)
  expect(await loadEventFromJSON(event)).toBe(true)
  const preferences = readPreferences()
  expect(preferences).toMatchObject({ eventID: 200201, eventName: 'Village Fair', folderName: 'event200201' })
  expect(JSON.parse(storageGet(keys.MMKV_STATS) ?? '')).toMatchObject({ session_data: { version: 1, data: [] } })
  expect(storageGet(keys.MMKV_QUEUE)).toBe('[]')
  // The description is gone, and its key with it.
  expect(await listFiles()).toEqual(
    ['photo-portrait.json', 'photo-portrait.png'].map((file) => `event/event200201/party/${file}`),
  )
  expect((await loadTemplateAndOverlay(preferences, 'photo')).template).toMatchObject({ width: 1240, height: 1844 })

  expect(await checkStatusEvent(call)).toMatchObject({ ok: true })
  const change = { ...call, userToken: '', status: 'active', oldBackend: true } as const
  expect(await changeStatusEvent(change)).toEqual({ ok: true, status: 200 })
  const device = { key: event.accessKey, fingerprint: 'device', device_name: 'Booth 1', version: '4' }
  expect((await cloud.calls('events')).map(({ query }) => query)).toEqual([
    { output: 'zip', ...device },
    device,
    { status: 'kvnac_active', ...device },
  ])
})

test.each([
  ['a wrong key', { accessKey: 'wrong' }, 403],
  ['a test', { testing: true }, 200],
])('a download answers its status: %s', async (_, more, status) => {
  expect(await downloadZip({ ...call, ...more })).toBe(status)
})

test('a download that breaks off is none', async () => {
  await cloud.fail('events', { torn: true, times: 1 })
  expect(await downloadZip(call)).toBe(404)
})

test.each<[string, Record<string, string>, number?]>([
  ['half an archive', { 'event9/Event9.json': JSON.stringify(description) }, 60],
  ['a file beside its folder', { 'event9/Event9.json': JSON.stringify(description), '../../files/out.png': '' }],
  ['no description', { 'event9/a.png': '' }],
  ['a description of something else', { 'event9/Event9.json': '{}' }],
])('%s leaves the event before as it was', async (_, files, end) => {
  await copyDemoEvent('Photo')
  await loadEventFromJSON({ ...event, demo: true })
  const before = [Object.values(keys).map(storageGet), await listFiles()]
  await keep(files, end)
  expect(await loadEventFromJSON(event)).toBe(false)
  expect([Object.values(keys).map(storageGet), await listFiles()]).toEqual(before)
  expect(await exists(`${externalFiles}/out.png`)).toBe(false)
  expect(await list(externalCache)).toEqual([])
})

test('loaded again, an event keeps what belongs to the device and the evening', async () => {
  const files = { 'event9/Event9.json': JSON.stringify({ ...description, audio: 'audio/song.mp3' }) }
  await keep({ ...files, 'event9/audio/song.mp3': 'old' })
  await loadEventFromJSON(event)
  await put(`${externalFiles}/gallery/1-photo.jpg`, new Blob(['a photo']))
  storageSet(keys.MMKV_QUEUE, '["a photo"]')
  const statistics = storageGet(keys.MMKV_STATS)

  await keep({ ...files, 'event9/audio/song.mp3': 'new' })
  const loading = loadEventFromJSON({ ...event, keepStatistics: true, current: readPreferences() })
  // A guest and the operator go on meanwhile.
  updatePreferences({ sessionID: 13, cameraExposure: 2 })
  // A crash at any moment must leave an event with all its files.
  const missed = await watchSound(loading)
  expect(await loading).toBe(true)
  expect(missed).toEqual([])

  const { selectedVideoFilters, ...preferences } = readPreferences()
  expect(preferences).toMatchObject({ eventID: 9, sessionID: 13, cameraExposure: 2 })
  const sound = String(selectedVideoFilters[0]?.uri)
  expect(sound).toMatch(/\/song-Audio-video\.mp3$/)
  expect(await read(sound)).toBe('new')
  expect(await listFiles()).toHaveLength(5)
  expect(await exists(`${externalFiles}/gallery/1-photo.jpg`)).toBe(true)
  expect([storageGet(keys.MMKV_QUEUE), storageGet(keys.MMKV_STATS)]).toEqual(['["a photo"]', statistics])
})

test('a sharing station begins with the demo event', async () => {
  expect(await copyDemoEvent('Photo')).toBe(true)
  const station = { eventKey: 'station-key', eventName: 'Gala' }
  expect(await loadEventFromJSON({ ...event, accessKey: '', eventID: '', station })).toBe(true)
  expect(readPreferences()).toMatchObject({ eventID: 'station-key', eventName: 'Gala', eventToken: null })
})
