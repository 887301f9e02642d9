import { expect, test } from 'vitest'
import type { BackendEventRecord } from '../core/internet/backend.ts'
import { defaultPreferences } from '../core/preferences.ts'
import type { EventDataNode } from '../core/records.ts'
import { config } from '../platform/config.ts'
import { externalFiles } from '../platform/files.ts'
import { cloud } from '../test/cloud.ts'
import { preferencesLoaderNew } from './backendEvent.ts'
import mapping from './mapping.json'

const loading = { env: 'prod', accessKey: 'key' }
const record = (data: EventDataNode[]): BackendEventRecord => ({
  event: { id: 7, status: 'active', token: 'user', id_user: 1, bucket: 'EU', data },
  token: 'event',
})
const load = (...data: EventDataNode[]) => preferencesLoaderNew(record(data), loading)

test('an event with all settings fills every field with a value of its type', async () => {
  const address = `${cloud.address}/events/prod/events/qr?i=218901&t=${config.ONLINE_DEMO_360_KEY}`
  const preferences = preferencesLoaderNew((await (await fetch(address)).json()) as BackendEventRecord, loading)

  const fields = Object.keys(defaultPreferences).filter((field) => !mapping.absent.includes(field))
  const missing = fields.filter((field) => !(field in preferences))
  expect(missing, 'gone after the next load: mapping.json has to fill them').toEqual([])
  expect(Object.keys(preferences).filter((field) => !fields.includes(field))).toEqual([])
  expect(Object.keys(preferences.selectedPhotoFilters).sort()).toEqual(
    Object.keys(defaultPreferences.selectedPhotoFilters).sort(),
  )
  const typeOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value)
  const differ = fields.filter((field) => {
    const [value, normal] = [preferences, defaultPreferences].map((one) => one[field as keyof typeof one])
    return value !== null && normal !== null && typeOf(value) !== typeOf(normal)
  })
  // "100" is a number, as every text of digits. Who reads the field takes both.
  expect(differ).toEqual(['iconSizes'])
})

const gallery = `${externalFiles}/background-gallery`
const backgrounds = (...names: string[]) => ({
  key: 'bg_background_files_selected',
  value: JSON.stringify(names.map((filename, id) => ({ id, filename }))),
})
const inGallery = (paths: object) => ({
  selectedPhotoFilters: { backgroundGallery: { selectedPath: '', stripBackgrounds: [], ...paths } },
})

test.each<[string, EventDataNode[], object]>([
  [
    'the first value of a key counts',
    [{ key: 'timeout_sharing' }, { key: 'timeout_sharing', value: '7' }, { key: 'timeout_sharing', value: '9' }],
    { timeoutSharing: 7 },
  ],
  ['a switch without a value is off', [{ key: 'show_photo', option: 'toggle' }], { showPhoto: false }],
  ['an emptied file row', [{ key: 'webgallery_branding_logo', value: '[]' }], { webgalleryBrandingLogo: null }],
  [
    'a country whose law demands consent',
    [
      { key: 'country', value: 'DE' },
      { key: 'disclaimer_all_functions', option: 'toggle', value: 'false' },
    ],
    { disclaimerAllFunctions: true },
  ],
  [
    'a code protects the settings',
    [
      { key: 'app_protection_mode', value: 'passcode' },
      { key: 'passcode', value: '01234' },
    ],
    { passwordRequired: true, qrRequired: false, passcode: '01234' },
  ],
  [
    'no printer',
    [
      { key: 'printing_selector_none', option: 'tab', value: 'true' },
      { key: 'printing_selector_print', option: 'tab', value: 'true' },
    ],
    { printingSelectorPrint: false },
  ],
  [
    'margins',
    [{ key: 'printing_selector_quenvar_margin_left', value: '-5' }],
    { printingSelectorQuenvarMarginLeft: 5, printingSelectorQuenvarPaddingLeftright: 13 },
  ],
  [
    'a television',
    [
      { key: 'tv_functions_no_tv', option: 'tab', value: 'false' },
      { key: 'tv_functions_show_both', option: 'tab', value: 'true' },
    ],
    { externalScreen: true },
  ],
  [
    'a television for the mosaic',
    [
      { key: 'tv_functions_no_tv', option: 'tab', value: 'false' },
      { key: 'tv_functions_mosaic', option: 'tab', value: 'true' },
    ],
    { externalScreen: true, tvFunctionsMosaic: true },
  ],
  [
    'a theme that is none',
    [{ key: 'app_branding_app_themes_landing', value: 'none' }],
    { appBrandingAppThemesLanding: '', appBrandingAppThemesSharing: '' },
  ],
  ['an unknown stabilisation', [{ key: 'video_stabilisation', value: 'some' }], { videoStabilisation: 0 }],
  [
    'a field inside of a record',
    [
      { key: 'effect_beautifier_intensity', value: '0.4' },
      { key: 'bg_random', option: 'toggle', value: 'true' },
    ],
    { selectedPhotoFilters: { effectBeautifierIntensity: [0.4, 1], backgroundGallery: { random: true } } },
  ],
  ['one background', [backgrounds('a', '../b')], inGallery({ selectedPath: `${gallery}/a.png` })],
  [
    'a background for each photo',
    [backgrounds('a', '../b'), { key: 'bg_define_strip_bg', option: 'toggle', value: 'true' }],
    inGallery({ stripBackgrounds: [`${gallery}/a.png`, `${gallery}/b.png`] }),
  ],
  ['a broken list of backgrounds', [{ key: 'bg_background_files_selected', value: '[{"filename":' }], inGallery({})],
])('%s', (_, data, expected) => {
  expect(load(...data)).toMatchObject(expected)
})

test('a sharing station has the other device’s event', () => {
  const station = { eventKey: 'station-key', eventName: 'Gala', url: 'http://10.0.0.2:8080' }
  expect(preferencesLoaderNew(record([]), { ...loading, station })).toMatchObject({
    eventID: 'station-key',
    eventName: 'Gala',
    drovanaStationMode: true,
    drovanaStationURL: 'http://10.0.0.2:8080',
  })
})
