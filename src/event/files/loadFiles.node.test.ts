import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openBooth } from '../../../host/server.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../core/constants.ts'
import { type Preferences, readPreferences } from '../../core/preferences.ts'
import { findEntry, remove } from '../../platform/files.ts'
import { connectDirectly } from '../../platform/host.ts'
import { cloud } from '../../test/cloud.ts'
import { getAssets } from './assets.ts'
import { startDownloads } from './downloads.ts'
import { isFileList } from './fileLists.ts'
import { loadFiles } from './loadFiles.ts'
import { downloadTemplate } from './overlays.ts'

const data = await mkdtemp(join(tmpdir(), 'booth-'))
const left = new AbortController()
let event: Preferences

beforeAll(async () => {
  // A host that waits half a second for silent servers, in place of half a minute.
  const { http, ...others } = (await openBooth({ data, secret: 'test' })).offer(left.signal)
  const request: typeof http.request = (address, options, onProgress) =>
    http.request(address, { timeout: 500, ...options }, onProgress)
  connectDirectly({ ...others, http: { request } }, '')

  const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true }
  expect(await loadEventFromJSON(demo)).toBe(true)
  event = readPreferences()
})
afterAll(async () => {
  left.abort()
  await rm(data, { recursive: true, force: true, maxRetries: 5 })
})

beforeEach(async () => {
  await remove('/kalvion/files/resources')
  await cloud.mend('events')
  await cloud.forget('events')
})

/** The event with these settings, each with one file. */
const withFiles = (files: Record<string, { id: number; filename: string }>) => ({
  ...event,
  eventData: Object.entries(files).map(([key, file]) => ({ key, value: JSON.stringify([file]) })),
})

const countCalls = async () => (await cloud.calls('events')).length

test.each([
  { until: 'its list of templates', only: '' },
  { until: 'the first file', only: '/assets/' },
])('a backend that falls silent after $until costs one wait, however many files are missing', async ({ only }) => {
  const files = Array.from({ length: 100 }, (_, file) => [`file${file}`, { id: 1, filename: `${file}.png` }])
  await cloud.fail('events', { silent: true, only })
  expect(await loadFiles(withFiles(Object.fromEntries(files)), event.eventID ?? '')).toMatchObject({ file99: null })
  // The list, and those that were asked for at once.
  expect(await countCalls()).toBeLessThanOrEqual(33)
})

test('settings that name the same file, or other files of its name, share one download', async () => {
  const logo = { id: 1, filename: 'logo.png' }
  const files = {
    one: logo,
    two: { id: 2, filename: 'art/logo.png' },
    three: logo,
    gone: { id: 999, filename: 'a.png' },
  }
  const path = '/kalvion/files/resources/logo.png'
  expect(await getAssets(withFiles(files))).toMatchObject({ one: path, two: path, three: path, gone: null })
  expect(await countCalls()).toBe(2)
})

test('a file that another one has replaced under its name is loaded anew, and stays as long as that fails', async () => {
  const load = (id: number) => getAssets(withFiles({ one: { id, filename: 'logo.png' } }))
  const measure = async () => (await findEntry('/kalvion/files/resources/logo.png'))?.size
  await load(1)
  const size = await measure()
  await cloud.fail('events', { status: 500 })
  expect(await load(2)).toMatchObject({ one: '/kalvion/files/resources/logo.png' })
  expect(await measure()).toBe(size)
  await cloud.mend('events')
  await load(2)
  expect(await measure()).not.toBe(size)
  await cloud.forget('events')
  await load(2)
  expect(await countCalls()).toBe(0)

  // The event is being loaded again when somebody replaces the file once more.
  const other = await measure()
  await cloud.fail('events', { delay: 300, only: '/assets/1' })
  await Promise.all([load(1), load(2)])
  expect(await measure()).toBe(other)
})

test('on a bad line a template keeps its picture, and takes none that another one has left under the same name', async () => {
  const load = async (id: number) => {
    const names = { prefix: '/kalvion/files/overlays/0_0_photo', layoutName: '7.json' }
    const template = { id, overlay: { id, filename: 'frame.png' } }
    return (await downloadTemplate(startDownloads(event), template, 'photo', names))?.template.overlayURL
  }
  const path = await load(1)
  expect(path).toBe('/kalvion/files/overlays/0_0_photo_overlay_frame.png')
  await cloud.fail('events', { status: 502 })
  expect([await load(1), await load(2)]).toEqual([path, null])
})

test.each([
  ['[{"id":7,"filename":"video.mp4"}]', true],
  ['The filename of your video', false],
  ['["filename","id"]', false],
  ['{"id":7,"filename":"video.mp4"}', false],
  ['[]', false],
  [7, false],
])('%s is a list of files: %s', (value, expected) => {
  expect(isFileList(value)).toBe(expected)
})
