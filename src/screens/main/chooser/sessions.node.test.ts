import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { defaultPreferences, type Preferences, setPreferences } from '../../../core/preferences.ts'
import type { AIScene, DownloadedFileSetting } from '../../../core/records.ts'
import { sessionTypes } from '../../../core/sessionTypes.ts'
import type { GoPro } from '../../../devices/gopro/goPro.ts'
import { externalFiles } from '../../../platform/files.ts'
import { chooseSessionIcon } from './sessionIcon.ts'
import { cameraRefusal, navArray, offeredSessions, startRefusal } from './sessions.ts'

test('the event decides which buttons there are, the booth in which order', () => {
  const offered = (settings: Partial<Preferences>) =>
    offeredSessions({ ...defaultPreferences, ...settings }).map(({ key }) => key)
  expect(offered({})).toEqual(['photo', 'slomo', 'animatedvideogif', 'video', 'boomerang'])
  expect(offered({ showPhotoAi: true, showSlomo: false, showVideo: false })).toEqual([
    'photo_ai',
    'photo',
    'animatedvideogif',
    'boomerang',
  ])
})

const goPro = { camera: 'gopro' } as const
const dslr = { camera: 'dslr' } as const
const mini: GoPro = { connectionMethod: 'wireless', modelName: 'HERO11 Black Mini' }

test.each<[Partial<Preferences>, GoPro, Partial<Record<KalvionSessionType, string>>]>([
  [{ camera: 'front' }, {}, {}],
  [{ camera: 'external' }, mini, {}],
  [goPro, { connectionMethod: 'wired' }, {}],
  [goPro, { connectionMethod: 'wireless' }, { photo_ai: 'aiNeedsInternet' }],
  [
    goPro,
    mini,
    { photo_ai: 'goProWithoutPhotos', photo: 'goProWithoutPhotos', animatedvideogif: 'goProWithoutPhotos' },
  ],
  [dslr, {}, { slomo: 'notWithDSLR', video: 'notWithDSLR', boomerang: 'notWithDSLR' }],
  [{ ...dslr, dslrUseDeviceFrontCamera: true }, {}, {}],
])('%j with the GoPro %j refuses %j', (settings, connected, refusals) => {
  const preferences = { ...defaultPreferences, ...settings }
  const refused = navArray.map(({ key }) => [key, cameraRefusal(key, preferences, connected)])
  expect(Object.fromEntries(refused.filter(([, alert]) => alert))).toEqual(refusals)
})

const only4K = { ...defaultPreferences.videoTemplateDesign, is4k: [true] }
const scenes = [{ name: 'Moon' }] as AIScene[]
const unset = {
  peAiBasicEnabled: false,
  customizeFiltersBuiltInSelected: 'null',
  customizeFiltersClothes: 'null' as unknown as DownloadedFileSetting,
}

test.each<[KalvionSessionType, Partial<Preferences>, string | undefined]>([
  ['photo', {}, undefined],
  ['video', { videoTemplateDesign: only4K }, 'template4K'],
  ['video', { videoTemplateDesign: { ...only4K, is4k: [true, true] } }, undefined],
  ['video', { slomoTemplateDesign: only4K }, undefined],
  ['animatedvideogif', { photoBurstVideoTemplateDesign: only4K }, 'template4K'],
  ['photo_ai', {}, 'noAIScene'],
  ['photo_ai', { photoAISelectedScenes: scenes }, undefined],
  ['photo_ai', { photoAICustomScenes: scenes }, undefined],
  ['photo_ai', { eventData: [{ key: 'pe_ai_default_scenes_ids', value: '[7]' }] }, undefined],
  ['photo_ai', unset, 'noAIFilter'],
  ['photo_ai', { ...unset, photoAICustomFilters: scenes }, undefined],
  ['photo_ai', { ...unset, customizeFiltersBackground: { filename: ['sea.png'], id: [7] } }, undefined],
])('a session %s with %j: %s', (key, settings, refusal) => {
  expect(startRefusal(key, { ...defaultPreferences, ...settings }, {}, true)).toBe(refusal)
})

test('AI needs internet, and a wired GoPro takes any template', () => {
  expect(startRefusal('photo_ai', defaultPreferences, {}, false)).toBe('noInternet')
  const preferences = { ...defaultPreferences, videoTemplateDesign: only4K }
  expect(startRefusal('video', preferences, { connectionMethod: 'wired' }, false)).toBeUndefined()
})

test.each<[Partial<Preferences>, string]>([
  [{}, ''],
  [{ appBrandingAppThemesLanding: 'wedding_2' }, 'themes/Wedding 2/Session/ai_en.json'],
  [{ appBrandingAppThemesLanding: 'wedding_2', buttonDesignPhotoAi: 'own.png' }, 'own.png'],
  [{ mirrorBoothEnabled: true, buttonDesignPhotoAi: 'own.png' }, 'mirrorbooth/themes/Default/Session/aiphoto.json'],
  [{ mirrorBoothEnabled: true, mirrorboothDesignPhotoAi: 'mirror.json' }, 'mirror.json'],
])('with %j the AI button shows "%s"', (settings, picture) => {
  const item = { key: 'photo_ai', ...sessionTypes.photo_ai.button } as const
  const preferences = { ...defaultPreferences, language: 'en', ...settings }
  setPreferences(preferences)
  expect(chooseSessionIcon(item, preferences).replace(`${externalFiles}/`, '')).toBe(picture)
})
