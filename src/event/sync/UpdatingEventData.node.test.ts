import { mkdtemp, rm, symlink } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { openBooth } from '../../../host/server.ts'
import { loadEventFromJSON } from '../../activation/loadEvent.ts'
import { pass, setSpeed, sleep } from '../../core/clock.ts'
import { VideoEffect } from '../../core/media/videoEffects.ts'
import {
  defaultPreferences,
  type Preferences,
  readPreferences,
  setPreferences,
  updatePreferences,
} from '../../core/preferences.ts'
import { exists, externalCache, externalFiles, remove, write } from '../../platform/files.ts'
import { connectDirectly } from '../../platform/host.ts'
import { push, reset } from '../../shell/navigation.ts'
import { cloud } from '../../test/cloud.ts'
import { UpdatingEventData } from './UpdatingEventData.ts'

const data = await mkdtemp(join(tmpdir(), 'booth-'))
const left = new AbortController()
const resources = `${externalFiles}/resources`
const updater = UpdatingEventData.shared
const key = 'app_branding_event_logo'
const readLogo = () => readPreferences().appBrandingEventLogo

/** Files of the local backend, as settings name them. One is on the booth, the other must be loaded. */
const [there, far] = [
  { id: 26, filename: 'party-background.svg' },
  { id: 7, filename: 'wedding-logo.png' },
]
const toLogo = (file: object) => [{ key, val: JSON.stringify([file]) }]

let event: Readonly<Preferences>
beforeAll(async () => {
  // A host that waits half a second for silent servers, in place of half a minute.
  const { http, ...others } = (await openBooth({ data, secret: 'test' })).offer(left.signal)
  const request: typeof http.request = (address, options, onProgress) =>
    http.request(address, { timeout: 500, ...options }, onProgress)
  connectDirectly({ ...others, http: { request } }, '')
  const everyFile = { env: 'prod', eventID: 300105, accessKey: 'a1b2c3d4-0105-4000-8000-000000300105' }
  expect(await loadEventFromJSON(everyFile)).toBe(true)
  event = readPreferences()
})
beforeEach(async () => {
  await updater.end()
  setSpeed(1)
  await cloud.mend('events')
  await remove(`${resources}/${far.filename}`)
  setPreferences(event)
})
afterAll(async () => {
  left.abort()
  await rm(data, { recursive: true, force: true, maxRetries: 5 })
})

test('a new file replaces the old one when it is there, and no other change waits or is lost', async () => {
  await cloud.fail('events', { delay: 300, only: `/assets/${far.id}` })
  const run = updater.updateEventData(toLogo(far))
  await sleep(100)
  updater.updateEventData([{ key: 'countdown_photos', val: 4 }])
  updatePreferences({ sessionID: 12 })
  expect(readPreferences()).toMatchObject({ countdownPhotos: 4, appBrandingEventLogo: event.appBrandingEventLogo })
  await run
  expect(readPreferences()).toMatchObject({ countdownPhotos: 4, sessionID: 12 })
  expect(readLogo()).toBe(`${resources}/${far.filename}`)
  expect(await exists(readLogo() ?? '')).toBe(true)
  expect(updater.isProcesssing).toBe(true)
  await expect.poll(() => updater.isProcesssing).toBe(false)
})

test.each<[string, () => unknown, unknown]>([
  ['was cleared', () => updater.updateEventData([{ key, val: null }]), null],
  ['got another one', () => updater.updateEventData(toLogo(there)), `${resources}/${there.filename}`],
  ['is of an event that was left', () => setPreferences(defaultPreferences), defaultPreferences.appBrandingEventLogo],
  ['is of another event', () => setPreferences({ ...event, eventID: 7, appBrandingEventLogo: '/a.png' }), '/a.png'],
])('a late file changes no setting that %s meanwhile', async (_, change, expected) => {
  await cloud.fail('events', { delay: 300, only: `/assets/${far.id}` })
  const run = updater.updateEventData(toLogo(far))
  await sleep(100)
  await change()
  await run
  expect(readLogo()).toBe(expected)
})

test('a file that never comes costs neither the old one nor the next change', async () => {
  await cloud.fail('events', { silent: true, only: `/assets/${far.id}` })
  let ended = false
  const run = updater.updateEventData(toLogo(far)).then(() => {
    ended = true
  })
  // Nobody waits longer than ten seconds for it.
  setSpeed(0)
  const next = updater.updateEventData([{ key: 'thank_you_screen', val: JSON.stringify([there]) }])
  await pass(10_000)
  await next
  expect(ended).toBe(false)
  expect(readPreferences().thankYouScreen).toBe(`${resources}/${there.filename}`)
  await run
  expect(readLogo()).toBe(event.appBrandingEventLogo)
})

test('a change that makes no sense costs no other', async () => {
  await updater.updateEventData([
    { key: 'video_effects', val: [null] },
    { key: 'countdown_photos', val: 4 },
  ])
  expect(readPreferences()).toEqual({ ...event, countdownPhotos: 4, eventData: expect.anything() })
  await expect.poll(() => updater.isProcesssing).toBe(false)
})

test('clips join the effects, and scenes follow their settings', async () => {
  const prompts = [{ id: 31, name: 'Moon', prompt: 'Friends on the moon' }]
  await updater.updateEventData([
    { key: 'video_pre', val: JSON.stringify([far]) },
    { key: 'pe_ai_generative_prompts', val: JSON.stringify(prompts) },
  ])
  const { selectedVideoFilters, photoAICustomScenes } = readPreferences()
  expect(selectedVideoFilters.find(({ effect }) => effect === VideoEffect.PREROLL)?.uri).toEqual([
    `${resources}/${far.filename}`,
  ])
  expect(photoAICustomScenes.map(({ name }) => name)).toContain('Moon')
})

const logo = `${resources}/logo.png`
test.each<[what: string, path: string, stays: boolean, more?: Partial<Preferences>]>([
  ['its file', logo, false],
  ['its file, written as an address', `file://${logo}`, false],
  ['its file, written with dots', `${externalFiles}/overlays/../resources/./logo.png`, false],
  ['a file that another setting names', logo, true, { countdownFile: `file://${logo}` }],
  [
    'a file that another setting waits for',
    logo,
    true,
    { eventData: [{ key: 'a', value: '[{"id":1,"filename":"logo.png"}]' }] },
  ],
  [
    'a file of a template',
    logo,
    true,
    { photoTemplateDesign: { ...defaultPreferences.photoTemplateDesign, overlays: [logo] } },
  ],
  ['a file outside of its folder', `${externalFiles}/../cache/logo.png`, true],
  ['a file that a link leads to', `${externalFiles}/link/logo.png`, true],
  ['a folder', resources, true],
])('a setting that is cleared takes along %s: %s stays: %s', async (_, path, stays, more) => {
  await write(logo, 'a logo')
  await write(`${externalCache}/logo.png`, 'a picture')
  await symlink(join(data, 'cache'), join(data, 'files/link')).catch(() => {})
  updatePreferences({ appBrandingEventLogo: path, ...more })
  await updater.updateEventData([{ key, val: null }])
  expect(readLogo()).toBe(null)
  expect(await exists(logo)).toBe(stays)
  expect(await exists(`${externalCache}/logo.png`)).toBe(true)
})

test('a file that another booth removes from a list stays until the guests have gone, who may have chosen it', async () => {
  const song = `${resources}/song.mp3`
  await write(song, 'a song')
  const eventData = [{ key: 'video_audio', value: '[{"id":1,"filename":"song.mp3"}]' }]
  updatePreferences({ eventData })
  push('Session', { sessionType: 'video' })
  await updater.updateEventData([{ key: 'video_audio', val: '[]' }])
  expect(await exists(song)).toBe(true)
  reset('Main')
  await expect.poll(() => exists(song)).toBe(false)
})
