import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { EventDataNode, VideoEffectEntry } from '../../core/records.ts'
import { dark_theme } from '../../core/themeColors.ts'
import { buildNodes, defaultTree } from '../../core/tree/defaultTree.ts'
import { listNodes, mapNodes } from '../../core/tree/settingsTree.ts'
import { decodeLive } from '../../core/tree/settingValues.ts'
import { translateIfKey } from '../../i18n/i18n.ts'
import { externalFiles } from '../../platform/files.ts'
import { preferencesLoaderNew } from '../backendEvent.ts'
import { createEntry } from '../effectEntries.ts'
import { applyChanges, type SettingChange } from './applyChanges.ts'

const change = (
  val: SettingChange['val'],
  key: string,
  node?: EventDataNode,
  now: Partial<Preferences> = {},
): Preferences =>
  applyChanges(
    { ...defaultPreferences, eventToken: 'token', eventData: node ? [{ childs: [{ key, ...node }] }] : null, ...now },
    [{ key, val }],
  )

const files = '[{"id":4,"filename":"a.b"}]'
const toggle = { option: 'toggle' }

type Case = [key: string, val: SettingChange['val'], expected: object, node?: EventDataNode, now?: Partial<Preferences>]
test.each<Case>([
  ['app_protection_mode', 'qr_code', { qrRequired: true, passwordRequired: false }, {}, { passwordRequired: true }],
  ['app_protection_mode', 'disabled', { qrRequired: false, passwordRequired: false }, {}, { qrRequired: true }],
  ['360_autostop', 'true', { motionTriggerAutostop: true }, toggle],
  ['accept_photo_recognition', true, { acceptPhotoRecognition: true, webgallerySharingPhotoRecognition: true }],
  ['printing_selector_quenvar_extra_print', 2, { printerOptionAvailable: true }, {}],
  ['printing_selector_quenvar_margin_left', -3, { printingSelectorQuenvarMarginLeft: 3 }, {}],
  ['printing_selector_quenvar_padding_leftright', 0, { printingSelectorQuenvarPaddingLeftright: 0 }, {}],
  ['printer_selected', 'null', { printerSelected: null }, undefined, { printerSelected: 'Box' }],
  ['disclaimer_all_functions', false, { disclaimerAllFunctions: true }, toggle, { country: 'DE' }],
  ['video_stabilisation', 'max', { videoStabilisation: 3 }, {}],

  ['tv_functions_no_tv', true, { externalScreen: false }, toggle, { externalScreen: true }],
  ['tv_functions_mosaic', true, { externalScreen: true, tvFunctionsMosaic: true }, toggle],
  ['tv_functions_slideshow', false, { externalScreen: true }, toggle, { externalScreen: true }],
  [
    'printing_selector_none',
    true,
    { printingSelectorQuenvar: false, quenvarBoxConnected: false, printerSelected: null },
    toggle,
    { printingSelectorQuenvar: true, quenvarBoxConnected: true, printerSelected: 'Box' },
  ],
  ['connect_dropbox', false, { connectDropbox: false, dropboxToken: null }, toggle, { dropboxToken: 'key' }],
  ['language', 'es', { language: 'es', languageUpdateNeeded: true }, {}],
  [
    'wifi_password',
    '007',
    { drovanaWifiURL: 'WIFI:S:Party;T:WPA;P:007;;' },
    { option: 'input' },
    { wifiName: 'Party' },
  ],

  ['app_branding_app_themes_landing', 'none', { appBrandingAppThemesLanding: '', appBrandingAppThemesSharing: '' }, {}],
  ['app_branding_app_themes_landing', 'cats', { appBrandingAppThemesSharing: 'cats' }, {}],
  [
    'app_branding_theme_color_top_background',
    '',
    { appBrandingThemeColorTopBackground: dark_theme.main_header_nav_bg },
    {},
    { appTheme: 'dark' },
  ],
  ['sharing_methods_email_subject', '', { sharingMethodsEmailSubject: 'Vediz Izuru' }],

  ['effect_b&w', 'true', { selectedPhotoFilters: { blackwhite: true } }, toggle],
  ['effect_hue', false, { selectedPhotoFilters: { hue: null } }, toggle],
  ['effect_beautifier_intensity', '0.5', { selectedPhotoFilters: { effectBeautifierIntensity: [0.5, 1] } }],
  ['huePercentage', '[0.3,1]', { selectedPhotoFilters: { huePercentage: [0.3, 1] } }, {}],
  ['color_filter', '', { selectedPhotoFilters: { colorFilter: null } }, {}],
  ['bg_random', null, { selectedPhotoFilters: { backgroundGallery: { random: false } } }],
  [
    'bg_background_files_selected',
    files,
    { selectedPhotoFilters: { backgroundGallery: { selectedPath: `${externalFiles}/background-gallery/a.b.png` } } },
    {},
  ],
  ['bg_background_files_selected', '', { selectedPhotoFilters: { backgroundGallery: { selectedPath: '' } } }, {}],

  // Files come later, but those of the booth itself are there.
  ['countdown_file', files, { countdownFile: '/old.png' }, {}, { countdownFile: '/old.png' }],
  ['countdown_file', files, { countdownFile: files }, {}, { eventToken: null }],
  ['countdown_file', '[]', { countdownFile: null }, {}, { countdownFile: '/old.png' }],
  ['video_audio', ['/f/a.mp3'], { videoAudio: { filename: ['/f/a.mp3'], id: ['a.mp3'] } }, {}],
  ['video_effects_files', '/a.mp4', { videoEffectsFiles: ['/a.mp4'] }, {}],
])('%s = %j gives %j', (key, val, expected, node, now) => {
  expect(change(val, key, node, now)).toMatchObject(expected)
})

test.each<[what: string, key: string, val: SettingChange['val'], EventDataNode, Partial<Preferences>]>([
  ['0 seconds', 'timeout_retake', 0, { option: 'dialpicker', default: '5' }, { timeoutRetake: 0 }],
  ['an emptied text', 'gdpr_disclaimer_text', '', { default: 'Acepto' }, { gdprDisclaimerText: 'Acepto' }],
  ['an emptied list', 'slomo_effects_files', '[]', {}, { slomoEffectsFiles: [] }],
])('%s: nothing in the tree, and what the next load would give in the record', (_, key, val, node, expected) => {
  const next = change(val, key, node)
  expect(next).toMatchObject(expected)
  expect(next.eventData).toMatchObject([{ childs: [{ key, value: null }] }])
})

const isText = ({ option }: EventDataNode) => option === 'input' || option === 'textarea'
const isNumber = ({ option }: EventDataNode) => option === 'dialpicker' || option === 'input_number'

/** All settings of a kind, changed at once, and loaded again afterwards. */
test.each<[what: string, read: (node: EventDataNode) => string | false, onlyChanged: string[]]>([
  ['numbers of 0', (node) => isNumber(node) && '0', []],
  ['texts of digits', (node) => isText(node) && '007', ['drovanaWifiURL']],
  ['emptied texts', (node) => isText(node) && '', []],
  ['emptied files', ({ option }) => option === 'file' && '[]', ['addTriggerBackground']],
  [
    'switches',
    ({ option, value }) => option === 'toggle' && String(!value),
    // Choices of this booth, which loading leaves alone, and what it fills afterwards.
    ['selectedPhotoFilters', 'experienceBoothExperiencesOnly', 'experienceSessionShowOutline', 'selectedSlomoFilters'],
  ],
])('%s are the same in the record, whether changed or loaded', (_, read, onlyChanged) => {
  const tree = buildNodes(defaultTree, translateIfKey, (node) => node.default)
  const load = (data: EventDataNode[]) =>
    preferencesLoaderNew(
      { event: { id: 7, status: 'active', token: 'user', id_user: 1, bucket: 'EU', data }, token: 'event' },
      { env: 'prod', accessKey: 'key' },
    )
  const before = load(tree)
  const set = new Map(listNodes(before.eventData ?? []).map((node) => [node.key ?? '', read(node)]))
  const loaded = load(mapNodes(tree, (node) => ({ ...node, value: set.get(node.key ?? '') || node.value })))
  const changes = [...set].flatMap(([key, value]) =>
    value === false ? [] : { key, val: decodeLive(key, value, before.eventData) },
  )
  const changed = applyChanges(before, changes)
  const differ = Object.entries(loaded).filter(
    ([field, value]) => field !== 'eventData' && JSON.stringify(value) !== JSON.stringify(changed[field as 'env']),
  )
  expect(differ.map(([field]) => field)).toEqual(onlyChanged)
})

test.each([
  'event_token',
  'dropbox_token',
  'env',
  'selected_video_filters',
  'photo_mosaic_tab_marking',
  'constructor',
  '__proto__',
  'new',
])('a change of %s reaches the tree alone', (key) => {
  const { eventData, ...next } = change('other', key, {})
  const { eventData: _, ...before } = { ...defaultPreferences, eventToken: 'token' }
  expect(next).toEqual(before)
  expect(eventData).toMatchObject([{ childs: [{ key, value: 'other' }] }])
})

test('a list of changes reaches each node of its keys, and all others stay the same ones', () => {
  const gallery: EventDataNode = { childs: [{ key: 'show_gallery', option: 'toggle', value: true }] }
  const photos: EventDataNode = { childs: [{ key: 'countdown_photos', childs: [{ key: 'countdown_photos' }] }] }
  const { eventData, countdownPhotos } = applyChanges({ ...defaultPreferences, eventData: [gallery, photos] }, [
    { key: 'countdown_photos', val: '3' },
    { key: 'show_gallery', val: true },
    { key: 'countdown_photos', val: '5' },
  ])
  expect(countdownPhotos).toBe(5)
  expect(eventData?.[0]).toBe(gallery)
  expect(eventData?.[1]).toMatchObject({ childs: [{ value: 5, childs: [{ value: 5 }] }] })
})

test('slow motion runs back after everything else, and its slow stretch comes first', () => {
  const entry = (id: string, key: string): VideoEffectEntry => ({ ...createEntry('Audio' as never, key), id })
  const selectedSlomoFilters = [
    entry('A', 'slomo'),
    entry('B', 'x'),
    entry('C', 'slomo'),
    entry('D', 'slomo_boomerang'),
  ]
  const on = change(true, 'slomo_boomerang', toggle, { selectedSlomoFilters }).selectedSlomoFilters
  expect(on.slice(0, 3).map(({ id }) => id)).toEqual(['C', 'A', 'B'])
  expect(on.slice(3)).toMatchObject([{ effect: 'Boomerang', countable: false }])
  expect(change(false, 'slomo_boomerang', toggle, { selectedSlomoFilters: on }).selectedSlomoFilters).toHaveLength(3)
})
