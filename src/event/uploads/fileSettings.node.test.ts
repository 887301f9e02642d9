import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { beforeEach, expect, test } from 'vitest'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { setSpeed, sleep } from '../../core/clock.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../../core/constants.ts'
import { bearer, readJsonEvent } from '../../core/internet/backend.ts'
import { loadTemplateAndOverlay } from '../../core/media/templates.ts'
import { defaultPreferences, readPreferences, setPreferences, updatePreferences } from '../../core/preferences.ts'
import { defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { exists, externalCache, externalFiles, read, remove, write } from '../../platform/files.ts'
import { request } from '../../platform/internet/http.ts'
import { cloud } from '../../test/cloud.ts'
import { onlineEvent } from '../../test/onlineEvent.ts'
import { readPaths } from '../files/assets.ts'
import { parseFileList } from '../files/fileLists.ts'
import { StateManager } from '../sync/StateManager.ts'
import { UpdatingEventData } from '../sync/UpdatingEventData.ts'
import { deleteAssets, getUploadRequirements, isStored, type UploadOptions, uploadAssets } from './fileSettings.ts'
import { placeFiles } from './placeFiles.ts'

const resources = `${externalFiles}/resources`

beforeEach(async () => {
  await cloud.mend('events')
  await remove(resources)
  await cloud.forget('events')
})

const backgrounds = 'bg_background_files_user'
const clothes = 'customize_filters_clothes'

async function pick(name: string, content = name) {
  const uri = `${externalCache}/picked/${crypto.randomUUID()}`
  await write(uri, content)
  return { uri, name }
}

/** Uploads picked files, whose content is their name if no other is given. */
async function upload(key: string, names: string[], options?: UploadOptions & { content?: string }) {
  const picked = await Promise.all(names.map((name) => pick(name, options?.content)))
  return uploadAssets(await placeFiles(picked.map((file) => ({ key, file }))), options)
}

const ordinary = { env: 'prod', eventID: 300101, accessKey: 'a1b2c3d4-0101-4000-8000-000000300101' }
/** What the backend says that a setting of the event holds. */
async function ask(key: string) {
  const record = await readJsonEvent(ordinary)
  const tree = typeof record === 'object' ? record.event.data : undefined
  return parseFileList(listNodes(tree ?? []).find((node) => node.key === key)?.value)
}

test('a picked file reaches the setting and the backend, and leaves both again', async () => {
  expect(await loadEventFromJSON(ordinary)).toBe(true)
  const { env, eventToken } = readPreferences()
  for (const key of ['thank_you_screen', 'tab_logo_favicon', backgrounds]) {
    const name = `Anna's "day" of ${key}.png`
    expect(isStored(await upload(key, [name]))).toBe(true)
    // This setting has a field only once it was loaded with a file.
    if (key === 'tab_logo_favicon') await loadEventFromJSON(ordinary)
    const [file] = await ask(key)
    const [path = ''] = readPaths(readPreferences(), key)
    expect([key, await read(path)]).toEqual([key, name])
    const load = () => request(`${env}/assets/${file?.id}`, { headers: bearer(eventToken) })
    expect((await load()).text).toBe(name)

    expect(await deleteAssets([{ key, val: null }])).toBe(true)
    expect([await ask(key), readPaths(readPreferences(), key), await exists(path)]).toEqual([[], [], false])
    expect((await load()).status).toBe(404)
  }
})

test('a new file does not overtake the removal of one of its name', async () => {
  await loadEventFromJSON(ordinary)
  await upload('thank_you_screen', ['bye.png'])
  deleteAssets([{ key: 'thank_you_screen', val: null }])
  await upload('thank_you_screen', ['bye.png'])
  expect(await read(readPreferences().thankYouScreen as string)).toBe('bye.png')
  expect(await ask('thank_you_screen')).toMatchObject([{ filename: 'bye.png' }])
})

const updater = UpdatingEventData.shared

const tell = async () => updater.updateEventData([{ key: clothes, val: JSON.stringify(await ask(clothes)) }])

function miss() {
  StateManager.shared.setIsUpdating(true, [clothes])
  updatePreferences({ sessionID: 7 })
  StateManager.shared.setIsUpdating(false, [clothes])
}

test.each<[end: string, action: () => unknown, arrived: number, delay?: number]>([
  ['the backend tells of them', tell, 1],
  ['it has answered, too', tell, 1, 1000],
  ['the booth misses that for a change of its own', miss, 1],
  ['nobody tells of them for ten seconds', () => setSpeed(100), 1],
  ['the event is left', () => setPreferences(defaultPreferences), 0],
])('files that are left to the backend are awaited until %s', async (_, action, arrived, delay = 0) => {
  await loadEventFromJSON(ordinary)
  await deleteAssets([{ key: clothes, val: null }])
  // Live changes count again a while after that.
  setSpeed(50)
  await expect.poll(() => StateManager.shared.getEventIsUpdating(clothes)).toBe(false)
  setSpeed(1)
  await cloud.forget('events')
  await cloud.fail('events', { delay, afterwards: true, only: 'POST' })
  let isDone = false
  const uploading = upload(clothes, ['hat.png'], { isPhotoAICustom: true }).finally(() => {
    isDone = true
  })
  await expect.poll(() => ask(clothes)).toHaveLength(1)
  await sleep(100)
  expect(isDone).toBe(false)
  await action()
  expect(await uploading).toMatchObject({ ok: true, added: await ask(clothes) })
  const paths = readPaths(readPreferences(), clothes)
  expect(await Promise.all(paths.map((path) => read(path)))).toEqual(['hat.png'].slice(0, arrived))
  expect((await cloud.calls('events')).filter(({ path }) => path.includes('/assets/'))).toEqual([])
  setSpeed(1)
})

test('a template of the operator joins those of the event', async () => {
  await loadEventFromJSON(ordinary)
  await cloud.forget('events')
  const [asset] = await placeFiles([{ key: 'animatedgif', file: await pick('frame.png'), customData: { width: 1200 } }])
  expect(isStored(await uploadAssets(asset ? [asset] : [], { isCustomOverlay: true }))).toBe(true)
  const { overlays, previews, positioning } = readPreferences().photoBurstPhotoTemplateDesign
  const texts = [...overlays, ...previews, ...(positioning ?? [])].map((path) => read(path))
  expect(await Promise.all(texts)).toEqual(['frame.png', 'frame.png', '{"width":1200}'])
  expect((await cloud.calls('events')).map(({ method }) => method)).toEqual(['POST'])
})

test('a removed sound takes its kind, its picture and the files of its page along', async () => {
  await loadEventFromJSON(ordinary)
  await upload('gif_animated_audio', ['waltz.wav'])
  const [song = ''] = readPaths(readPreferences(), 'gif_animated_audio')
  expect(await read(song)).toBe('waltz.wav')
  await cloud.forget('events')
  const removal = { key: 'gif_animated_audio', val: null, deleteArray: [{ uri: `${resources}/cut.mp3` }] }
  const paths = [song, `${resources}/cut.mp3`, `${externalFiles}/waveform/waveform-animatedvideogif.png`]
  for (const path of paths.slice(1)) await write(path, '')
  await deleteAssets([removal], true)
  expect(await Promise.all(paths.map(exists))).toEqual([false, false, false])
  expect(await cloud.calls('events')).toEqual([])
  await deleteAssets([removal])
  const sent = (await cloud.calls('events')).map(({ body }) => body)
  expect(sent).toEqual([{ id_event: '300101', gif_animated_audio: '[]', gif_animated_audio_type: '' }])
})

test('a demo event keeps its earlier files, and no backend is asked for the new ones', async () => {
  const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true }
  expect(await loadEventFromJSON(demo)).toBe(true)
  await cloud.forget('events')

  await upload(backgrounds, ['sea.png'], { skipEventDataUpdate: true })
  await upload(backgrounds, ['sky.png', 'sky.png'], { skipEventDataUpdate: true })
  const paths = ['sea.png', 'sky.png', 'sky-1.png'].map((name) => `${resources}/${name}`)
  expect(readPreferences().bgBackgroundFilesUser).toMatchObject({ filename: paths })

  await upload(clothes, ['hat.png'], { isPhotoAICustom: true })
  const result = await upload(clothes, ['coat.png'], { isPhotoAICustom: true })
  const { filename = [], id = [] } = readPreferences().customizeFiltersClothes ?? {}
  expect(await Promise.all(filename.map((path) => read(path)))).toEqual(['hat.png', 'coat.png'])
  expect(result).toMatchObject({
    ok: true,
    results: [],
    added: [{ id: id[1] }],
    lists: { [clothes]: [{ id: id[0] }, {}] },
  })

  const { photoTemplateDesign: before } = readPreferences()
  expect(isStored(await upload('photo', ['frame.png'], { isCustomOverlay: true }))).toBe(true)
  const { overlays, previews } = readPreferences().photoTemplateDesign
  expect(overlays).toHaveLength(before.overlays.length + 1)
  for (const picture of [overlays, previews]) expect(await read(picture.at(-1) ?? '')).toBe('frame.png')

  await deleteAssets([{ key: backgrounds, val: null }])
  expect(readPreferences().bgBackgroundFilesUser).toBe(null)
  expect(await Promise.all(paths.map(exists))).toEqual([false, false, false])
  expect(await cloud.calls('events')).toEqual([])
})

test('a picture that is called like the words it was drawn from arrives, too', async () => {
  await loadEventFromJSON({ env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true })
  const name = `${'Guests in a garden. '.repeat(11)}.png`
  await upload(clothes, [name], { isPhotoAICustom: true })
  const [path = ''] = readPaths(readPreferences(), clothes)
  expect(await read(path)).toBe(name)
})

test('an event of the older backend has paths in place of lists', async () => {
  setPreferences({ ...defaultPreferences, eventID: 7 })
  await upload(backgrounds, ['sea.png'])
  await upload(backgrounds, ['sky.png'])
  expect(readPreferences().bgBackgroundFilesUser).toEqual([`${resources}/sea.png`, `${resources}/sky.png`])
})

test('an own template joins the one that an event of the older backend has in its folder', async () => {
  const archived = { overlays: ['party/photo.png'], positioning: 'party/photo.json', previews: [], templateID: [] }
  const event = { ...defaultPreferences, eventID: 7, folderName: 'fair', selectedPhotoTemplateID: 'CustomTemplate' }
  setPreferences({ ...event, photoTemplateDesign: { ...archived, backgroundURL: 'party/sky.png' } })
  await write(`${externalFiles}/event/fair/party/photo.json`, '{"width":1240}')
  const [asset] = await placeFiles([{ key: 'photo', file: await pick('frame.png'), customData: { width: 1844 } }])
  expect(isStored(await uploadAssets(asset ? [asset] : [], { isCustomOverlay: true }))).toBe(true)

  const design = readPreferences().photoTemplateDesign
  expect(Object.values(design).map((list) => Array.isArray(list) && list.length)).toEqual(Array(8).fill(2))
  expect(await read(design.overlays[1] ?? '')).toBe('frame.png')
  const load = (index: number) => loadTemplateAndOverlay(readPreferences(), 'photo', index)
  const background = `file://${externalFiles}/event/fair/party/sky.png`
  expect(await load(0)).toMatchObject({ template: { width: 1240 }, backgroundURL: background })
  expect(await load(1)).toMatchObject({ template: { width: 1844 }, backgroundURL: null })
})

test.each<[what: string, status: number, text: string]>([
  ['refuses', 500, '{}'],
  ['answers with a page', 200, '<html>Please log in to this network.</html>'],
  ['says nothing of files', 200, '{}'],
  ['has other files', 200, JSON.stringify({ data: [{ value: '[{"id":1,"filename":"other.png"}]' }] })],
  ['has odd files', 200, '{"data":[null,{"value":"[{\\"id\\":1,\\"filename\\":7}]"}]}'],
  ['breaks off', 0, ''],
])('a backend that %s has no file, and the booth keeps those that it had', async (_, status, text) => {
  const server = createServer((request, response) => {
    if (status) request.resume().on('end', () => response.writeHead(status).end(text))
    else response.destroy()
  }).listen(0, '127.0.0.1')
  await once(server, 'listening')
  const env = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const value = JSON.stringify([{ id: 4, filename: 'waltz.mp3' }])
  const eventData = [{ key: 'video_audio', value }, { key: backgrounds }, { key: 'thank_you_screen' }]
  await write(`${resources}/waltz.mp3`, 'waltz')
  setPreferences({ ...defaultPreferences, ...onlineEvent, env, eventData })

  const result = await upload('thank_you_screen', ['bye.png'])
  expect(result).toEqual({ ok: true, results: [{ error: true, status: status || undefined }], added: [], lists: {} })
  expect(isStored(result)).toBe(false)
  expect(readPreferences().thankYouScreen).toBe(`${resources}/bye.png`)
  await upload('video_audio', ['samba.mp3'])
  const songs = [`${resources}/waltz.mp3`, `${resources}/samba.mp3`]
  expect(readPreferences().videoAudio).toMatchObject({ filename: songs })
  expect(isStored(await upload(backgrounds, ['sea.png'], { skipEventDataUpdate: true }))).toBe(false)
  expect(readPreferences().bgBackgroundFilesUser).toBe(null)
  expect(isStored(await upload('photo', ['frame.png'], { isCustomOverlay: true }))).toBe(false)
  server.close()
})

test.each([
  [
    'the tree of an event',
    [{ childs: [{ key: 'logo', detail: [{ key: 'type' }, { key: 'size', default: '1' }] }] }],
    1,
  ],
  ['the tree that ships with the booth', defaultTree, 15],
])('%s limits the size of files', async (_, tree, limit) => {
  const key = limit === 1 ? 'logo' : 'add_trigger_background'
  expect(getUploadRequirements(key, tree)).toBe(limit)
  expect(getUploadRequirements('event_name', tree)).toBe(0)
})

test('a file may be as large as its limit', async () => {
  const eventData = [{ key: 'thank_you_screen', detail: [{ key: 'size', default: '1' }] }]
  setPreferences({ ...defaultPreferences, eventID: 7, eventData })
  const tooLarge = { ok: false, text: 'File size exceeded', value: '1' }
  expect(await upload('thank_you_screen', ['a.png'], { content: 'a'.repeat(1_000_001) })).toEqual(tooLarge)
  expect(readPreferences().thankYouScreen).toBe(null)
  expect(await upload('thank_you_screen', ['a.png'], { content: 'a'.repeat(1_000_000) })).toMatchObject({ ok: true })
  expect(readPreferences().thankYouScreen).toBe(`${resources}/a.png`)
})
