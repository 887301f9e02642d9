/*
 * Loads events from the test cloud and checks what ends up in the preferences, the queue and the
 * folders. Three cases matter: a new event replaces everything, an event that is loaded again
 * keeps what was chosen on the device meanwhile, and a failure changes nothing. The tests of
 * loading again start `loadEventFromJSON` with `current` and some act before they await it, so the
 * order of those lines is what they test.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { sleep } from '../core/clock.ts'
import { ONLINE_DEMO_PB_EVENT_ID, ONLINE_DEMO_PB_KEY } from '../core/constants.ts'
import { defaultPreferences, readPreferences, updatePreferences } from '../core/preferences.ts'
import type { TemplateDesign } from '../core/records.ts'
import { MMKV_PREFERENCES, MMKV_QUEUE } from '../core/storageKeys.ts'
import { storageDel, storageGet, storageSet } from '../core/store.ts'
import { getAssets } from '../event/files/assets.ts'
import { dataUploader } from '../event/sync/dataUploader.ts'
import { UpdatingEventData } from '../event/sync/UpdatingEventData.ts'
import { exists, list, read, remove } from '../platform/files.ts'
import { cloud } from '../test/cloud.ts'
import { dark_theme, light_theme } from '../ui/look/theme.ts'
import { loadEventFromJSON } from './loadEvent.ts'

const demo = { env: 'prod', eventID: ONLINE_DEMO_PB_EVENT_ID, accessKey: ONLINE_DEMO_PB_KEY, demo: true, testing: true }
const ordinary = { env: 'prod', eventID: 300101, accessKey: 'a1b2c3d4-0101-4000-8000-000000300101' }

beforeEach(async () => {
  storageDel(MMKV_PREFERENCES)
  // An entry from before, which shows whether loading emptied the queue or, after a failure, left
  // it alone.
  storageSet(MMKV_QUEUE, '["an earlier photo"]')
  // Files from an earlier test would hide that a download did not happen.
  await remove('/kalvion/files/overlays')
  await remove('/kalvion/files/resources')
  await cloud.mend('events')
  await cloud.forget('events')
})

test('an event becomes the current one, with its settings, templates and files', async () => {
  expect(await loadEventFromJSON({ ...demo, language: 'es' })).toBe(true)

  const preferences = readPreferences()
  expect(preferences).toMatchObject({
    eventID: 218900,
    eventName: 'Emma & Noah',
    isDemoEvent: true,
    language: 'es',
    env: `${cloud.address}/events/prod`,
    appBrandingEventLogo: '/kalvion/files/resources/wedding-logo.png',
  })
  // Without `keepStatistics` the earlier photo is gone.
  expect(storageGet(MMKV_QUEUE)).toBe('[]')

  const { overlays, positioning = [], templateID } = preferences.photoTemplateDesign
  expect([overlays.length, positioning.length, templateID.length]).toEqual([4, 4, 4])
  // `positioning` holds paths of JSON files, not the positions themselves.
  expect(JSON.parse((await read(positioning[0] as string)) ?? '')).toMatchObject({ numberOfPhotos: 4, isStrip: true })
  for (const path of [...overlays, preferences.appBrandingEventLogo]) expect(await exists(path as string)).toBe(true)
  expect(await exists('/kalvion/files/menu-icons/menu_general.png')).toBe(true)

  const [request] = await cloud.calls('events')
  expect(request?.query).toEqual({ i: '218900', t: ONLINE_DEMO_PB_KEY, s: 'android', l: 'es' })
})

test('loading the event again keeps the queue and the choices made on this device', async () => {
  await loadEventFromJSON(demo)
  storageSet(MMKV_QUEUE, '["a photo"]')
  // These values exist only in this copy and are not stored. The 3 must not come back: the result
  // takes the device's choices from the store as they are at the end of loading.
  const current = { ...readPreferences(), sessionID: 12, passwordAttemps: 3, mirrorBoothEnabled: true }
  const loading = loadEventFromJSON({ ...demo, env: current.env, keepStatistics: true, current })
  // The call above has set `loading` before it first waits, so this second one is turned away at
  // once and does not disturb the first.
  expect(await loadEventFromJSON(demo)).toBe(false)
  // A guest and the operator go on meanwhile.
  const chosen = { sessionID: 13, cameraExposure: 2, mirrorBoothEnabled: false, experienceBoothEnabled: true }
  // Stored while the files are still coming. `withLatestChoices` reads the preferences after that,
  // so these values win over the older ones in `current`.
  updatePreferences(chosen)
  expect(await loading).toBe(true)
  expect(readPreferences()).toMatchObject({ ...chosen, passwordAttemps: 0 })
  expect(storageGet(MMKV_QUEUE)).toBe('["a photo"]')
})

test('what changes while the event is loaded again stays changed, files included', async () => {
  await loadEventFromJSON(ordinary)
  const current = readPreferences()
  // Holds back the description of the event, so that the changes below fall into the time of
  // loading.
  await cloud.fail('events', { delay: 100, only: '/events/qr' })
  const loading = loadEventFromJSON({ ...ordinary, keepStatistics: true, current })
  await sleep(50)
  const files = [{ id: 7, filename: 'wedding-logo.png' }]
  dataUploader([{ key: 'countdown_photos', val: 7 }])
  // This setting names a file that has to be fetched, so a changed value alone is not enough.
  UpdatingEventData.shared.updateEventData([{ key: 'app_branding_event_logo', val: JSON.stringify(files) }])
  expect(await loading).toBe(true)
  expect(readPreferences()).toMatchObject({ countdownPhotos: 7 })
  // `load` hands the changes to `complete` without waiting for it, so the path may appear only
  // after loading has answered.
  await expect.poll(() => readPreferences().appBrandingEventLogo).toBe('/kalvion/files/resources/wedding-logo.png')
})

test('an event that is loaded again has the colours of its theme', async () => {
  await loadEventFromJSON(ordinary)
  // Chosen for the light theme.
  await dataUploader([{ key: 'app_branding_button_color_button', val: light_theme.ui_icons_phone_footer_bg }])
  await dataUploader([{ key: 'app_theme', val: 'dark' }])
  // The first round loads the event afresh, the second as one that is current. The list is built
  // before the first round, so `current` is the state from before both.
  for (const current of [undefined, readPreferences()]) {
    await loadEventFromJSON({ ...ordinary, current })
    // The button's colour was set to the light theme's own value and still has to come out as the
    // dark one.
    expect(readPreferences()).toMatchObject({
      appTheme: 'dark',
      appBrandingButtonColorButton: dark_theme.ui_icons_phone_footer_bg,
      appBrandingButtonColorText: dark_theme.bottom_menu_icon,
    })
  }
})

// One row fails the request for the templates, the other the files themselves. Neither makes
// loading fail.
test.each(['/overlays', '/assets/'])(
  'on a bad line an event that is loaded again keeps its templates: %s',
  async (only) => {
    await loadEventFromJSON(demo)
    const current = readPreferences()
    await cloud.fail('events', { status: 502, only })
    expect(await loadEventFromJSON({ ...demo, keepStatistics: true, current })).toBe(true)
    const { photoTemplateDesign } = readPreferences()
    expect(photoTemplateDesign.overlays).toEqual(current.photoTemplateDesign.overlays)
    // Equal paths are not enough: a template whose files were deleted on the way would show
    // nothing.
    for (const path of photoTemplateDesign.overlays) expect(await exists(path)).toBe(true)
  },
)

test('an event that was left while it was loaded again stays away', async () => {
  await loadEventFromJSON(demo)
  const current = readPreferences()
  const loading = loadEventFromJSON({ ...demo, keepStatistics: true, current })
  // Stands for leaving the event. Its `eventID` becomes null, no longer that of `current`, and
  // `load` gives up before it stores anything.
  updatePreferences(defaultPreferences)
  expect(await loading).toBe(false)
  expect(readPreferences().eventID).toBe(null)
})

test('the backgrounds of a strip are always a list, also when their switch is changed', async () => {
  await loadEventFromJSON(demo)
  // Hides the imported `read` within this test.
  const read = () => readPreferences().selectedPhotoFilters.backgroundGallery.stripBackgrounds
  expect(read()).toEqual([])
  // The rows build on each other: true keeps the list that is there, false empties it, and a later
  // true does not bring the old one back.
  for (const [val, stored] of [
    [['/a.png'], ['/a.png']],
    [true, ['/a.png']],
    [false, []],
    [true, []],
  ] as const) {
    await dataUploader([{ key: 'bg_define_strip_bg', val }])
    expect(read()).toEqual(stored)
  }
})

test('a text about filenames and ids is no list of files', async () => {
  // The text contains the words `filename` and `id`, so a mere search for them would take it for a
  // list of files.
  const eventData = [{ key: 'gdpr_description_text', value: 'A filename holds the id of your session.' }]
  const preferences = { ...defaultPreferences, eventData }
  expect(await getAssets(preferences)).toEqual(preferences)
})

// Only a backend that answers with a refusal gives a text. A missing or torn answer gives false.
test.each([
  ['a wrong key', { accessKey: 'wrong' }, {}, 'There is no such event.'],
  ['no backend', { env: 'http://127.0.0.1:9' }, {}, false],
  ['an answer that breaks off', {}, { torn: true, only: '/events/qr' }, false],
])('%s leaves everything as it was', async (_, event, failure, result) => {
  await cloud.fail('events', failure)
  expect(await loadEventFromJSON({ ...demo, ...event })).toBe(result)
  // `beforeEach` deleted the preferences, so undefined means that nothing was written, not even
  // defaults.
  expect(storageGet(MMKV_PREFERENCES)).toBe(undefined)
  expect(storageGet(MMKV_QUEUE)).toBe('["an earlier photo"]')
})

// The first row has both tokens but no id. The second has the token inside `event` but not the one
// beside it, so the inner one does not replace it.
test.each([
  ['id', { event: { token: 'owner' }, token: 'event' }],
  ['token', { event: { id: 7, token: 'owner' } }],
])('an event without its %s is refused: nobody could close it', async (_, described) => {
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  const backend = createServer((_, answer) => answer.end(JSON.stringify(described))).listen(0, '127.0.0.1')
  // Registered before the checks, so the server closes even when one of them fails.
  onTestFinished(() => void backend.close())
  await once(backend, 'listening')
  const { port } = backend.address() as AddressInfo
  expect(await loadEventFromJSON({ ...demo, env: `http://127.0.0.1:${port}` })).toBe(false)
  expect(readPreferences().eventID).toBe(null)
})

test('a file that breaks off is missing, and its template keeps its place', async () => {
  // The files of settings stay, so that it is one of a template.
  await loadEventFromJSON(demo)
  // With the templates' files gone they have to be fetched again, and the single torn answer hits
  // one of them.
  await remove('/kalvion/files/overlays')
  await cloud.fail('events', { torn: true, only: '/assets/', times: 1 })
  expect(await loadEventFromJSON(demo)).toBe(true)
  // Gathers the paths from each field whose name ends in `TemplateDesign`. `positioning` can be
  // absent.
  const paths = Object.entries(readPreferences()).flatMap(([field, design]) => {
    if (!field.endsWith('TemplateDesign')) return []
    const { overlays, previews, positioning = [] } = design as TemplateDesign
    return [...overlays, ...previews, ...positioning]
  })
  // An empty text sorts before any path, so the one missing file comes first. A second one would
  // stay in `present` and fail the comparison below.
  const [missing, ...present] = paths.sort()
  expect(missing).toBe('')
  // The folder holds exactly the files that the templates name, so the torn download has left no
  // partial file behind.
  expect((await list('/kalvion/files/overlays'))?.map(({ path }) => path).sort()).toEqual(present)
})
