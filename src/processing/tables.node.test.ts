/*
 * Checks the choices that processing makes from settings and captures alone: which flow makes the
 * result, which steps change the photos first, and which way out shows a finished photo. Each row
 * lays a few fields over a plain base, so the fields it names are what decides. The functions
 * return table entries, of which the tests compare the names; undefined means that nothing fits.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../core/preferences.ts'
import type { TemplateLayout } from '../core/records.ts'
import { chooseFlow } from './flows.ts'
import type { ProcessParams } from './params.ts'
import { canReplaceBackground, chooseSteps } from './steps.ts'
import { chooseWayOut } from './waysOut.ts'

const template: TemplateLayout = { width: 1, height: 1, numberOfPhotos: 1, photos: [], positionQR: [], version: 4 }
const photos = [{ path: '/photo.jpg' }]

// The session type alone doesn't decide: an animated GIF is a burst when it comes with photos and
// a recording when it comes with a video. A single photo that has only a place and no path is
// enough to leave the photos without a flow.
test.each<[string | undefined, Partial<ProcessParams>]>([
  ['photos', { fileArray: photos }],
  [undefined, { fileArray: [] }],
  [undefined, { fileArray: [...photos, { place: 2 }] }],
  ['burst', { sessionType: 'animatedvideogif', fileArray: photos }],
  ['recording', { sessionType: 'video', originalVideo: { path: '/clip.mp4' } }],
  ['recording', { sessionType: 'animatedvideogif', originalVideo: { path: '/clip.mp4' }, previewEffect: true }],
  ['goPro', { sessionType: 'slomo', originalVideo: { place: 1 } }],
  ['goPro', { sessionType: 'video', clips: [{ place: 1, adjustments: [] }] }],
  ['clips', { sessionType: 'video', clips: [{ path: '/clip.mp4', adjustments: [] }] }],
  [undefined, { sessionType: 'video', clips: [] }],
])('%s makes the result of %o', (flow, capture) => {
  expect(chooseFlow({ sessionType: 'photo', template, ...capture })?.name).toBe(flow)
})

const { selectedPhotoFilters: none } = defaultPreferences
const background = { ...none, backgroundGallery: { ...none.backgroundGallery, random: true } }

// The names must come in the order of `steps`. Glam removes the background step and brings smooth
// skin along even where `beautifier` isn't set. In an animated GIF it has no say until
// `peUsePhotoEffectsInGif` is on, so the background returns. An experience goes before AI,
// although the session type is the same.
test.each<[string[], Partial<ProcessParams>, Partial<Preferences>]>([
  [[], {}, {}],
  [['background'], {}, { selectedPhotoFilters: background }],
  [['background', 'beautifier'], {}, { selectedPhotoFilters: { ...background, beautifier: true } }],
  [['beautifier', 'glam'], {}, { selectedPhotoFilters: { ...background, glam: true } }],
  [['background'], { sessionType: 'animatedvideogif' }, { selectedPhotoFilters: { ...background, glam: true } }],
  [
    ['beautifier', 'glam'],
    { sessionType: 'animatedvideogif' },
    { selectedPhotoFilters: { ...background, glam: true }, peUsePhotoEffectsInGif: true },
  ],
  [['ai'], { sessionType: 'photo_ai' }, { selectedPhotoFilters: background }],
  [['experience'], { sessionType: 'photo_ai' }, { selectedPhotoFilters: background, experienceBoothEnabled: true }],
])('photos pass %j: %o %o', (names, params, settings) => {
  const preferences = { ...defaultPreferences, ...settings }
  const asked = { params: { sessionType: 'photo' as const, template, ...params }, preferences }
  expect(chooseSteps(asked).map(({ name }) => name)).toEqual(names)
})

// The first row is true with no background chosen: the question is whether a choice would take
// effect, not whether there is one.
test.each<[boolean, Partial<Preferences>]>([
  [true, {}],
  [false, { selectedPhotoFilters: { ...none, glam: true } }],
  [false, { experienceBoothEnabled: true }],
])('guests get the background that they choose: %s with %o', (expected, settings) => {
  expect(canReplaceBackground({ ...defaultPreferences, ...settings })).toBe(expected)
})

const television = { exScreenPhotoSessionInProgress: true }
/**
 * All that early sharing needs; the rows below take away one condition at a time.
 */
const early = { earlySharing: true, sharingMethodSms: true, smsSender: '+12025550143' }
const byNothing = { sharingMethodSms: false, sharingMethodEmail: false, sharingMethodWhatsapp: false }

// Rows that meet the conditions of both ways expect the television, so it goes first.
// `externalScreen` alone isn't enough for it, and the mirror booth rules it out.
test.each<[string | undefined, Partial<Preferences>]>([
  [undefined, {}],
  [undefined, { externalScreen: true }],
  ['television', { ...television, ...early }],
  ['television', { ...television, ...early, experienceBoothEnabled: true }],
  [undefined, { ...television, mirrorBoothEnabled: true }],
  ['earlySharing', early],
  [undefined, { ...early, ...byNothing }],
  [undefined, { ...early, smsSender: null }],
  [undefined, { ...early, gdprDisableUploads: true }],
])('a finished photo is shown by %s: %o', (name, settings) => {
  expect(chooseWayOut({ ...defaultPreferences, ...settings })?.name).toBe(name)
})
