import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import type { ExperienceSessionData, TemplateLayout } from '../../core/records.ts'
import {
  type Composition,
  canvasSize,
  isSingleStrip,
  isStripSheet,
  layers,
  type PictureLayer,
  photoIndex,
  stripPlaces,
} from './layers.ts'

const slot = { centerX: 310, centerY: 200, width: 500, height: 300 }
const template: TemplateLayout = {
  width: 1240,
  height: 1844,
  numberOfPhotos: 1,
  photos: [slot],
  positionQR: [],
  version: 4,
}
const taken: Composition = {
  purpose: 'picture',
  template,
  sessionType: 'photo',
  photos: [{ path: '/0.jpg' }, { path: '/1.jpg' }],
}

const picturesOf = (composition: Partial<Composition>, preferences: Partial<Preferences> = {}) =>
  layers({ ...taken, ...composition }, { ...defaultPreferences, ...preferences }) as PictureLayer[]
const pathsOf = (...given: Parameters<typeof picturesOf>) => picturesOf(...given).map(({ path }) => path)

test.each([
  { photoId: 2, numberOfPhotos: 3, index: 2 },
  { photoId: 5, numberOfPhotos: 3, index: 2 },
  { photoId: 1, numberOfPhotos: 1, index: 1 },
  { position: 4, numberOfPhotos: 3, index: 1 },
  { photoId: 0, frame: 2, numberOfPhotos: 0, index: 2 },
  { frame: 3, numberOfPhotos: 3, index: 3 },
])('a slot shows photo $index: $photoId, $position, $frame of $numberOfPhotos', (rule) => {
  const { photoId, position = 0, frame, numberOfPhotos, index } = rule
  expect(photoIndex({ template: { ...template, numberOfPhotos }, frame }, { photoId }, position)).toBe(index)
})

test('background, photos, frame and codes lie on each other in this order', () => {
  const positionQR = ['file', 'gallery'].map((type) => ({
    type,
    centerX: 1000,
    centerY: 1700,
    width: 200,
    height: 240,
  }))
  const all = layers(
    {
      ...taken,
      template: { ...template, photos: [slot, { ...slot, centerX: 0 }], positionQR },
      overlayURL: 'file:///frame.png',
      backgroundURL: 'file:///wall.png',
      links: { file: 'https://a.photo' },
    },
    defaultPreferences,
  )
  const canvas = { left: 0, top: 0, width: 1240, height: 1844 }
  expect(all).toMatchObject([
    { path: 'file:///wall.png', fit: 'contain', box: canvas },
    { path: '/0.jpg', fit: 'cover', isPhoto: true, box: { left: 60, top: 50, width: 500, height: 300 } },
    { path: '/1.jpg', fit: 'cover', box: { left: 0, top: 50 } },
    { path: 'file:///frame.png', fit: 'stretch', box: canvas },
    { kind: 'code', text: 'https://a.photo', box: { left: 900, top: 1580, width: 200, height: 240 } },
  ])
})

test('AI pictures and camera photos go to the slots of their kind', () => {
  const ai = { ...template, photos: (['AI', 'regular', 'AI'] as const).map((type) => ({ ...slot, type })) }
  const [camera, art] = [
    { path: '/camera.jpg', original: true },
    { path: '/art.jpg', original: false },
  ]
  const session = { template: ai, sessionType: 'photo_ai' } as const
  expect(pathsOf({ ...session, photos: [camera, art] })).toEqual(['/art.jpg', '/camera.jpg', '/art.jpg'])
  expect(pathsOf({ ...session, photos: [art] })).toEqual(Array(3).fill('/art.jpg'))
})

const blackwhite = {
  selectedPhotoFilters: { ...defaultPreferences.selectedPhotoFilters, blackwhite: true as const },
}
const experience = {
  experienceBoothEnabled: true,
  experienceSessionData: {
    key: 'neon',
    type: 'photo',
    template: { ...template, photos: [{ ...slot, backgroundColor: '#123456' }] },
  } satisfies ExperienceSessionData,
}

test.each<[string, Partial<Composition>, Partial<Preferences>, Partial<PictureLayer>, number]>([
  ['a photo', {}, blackwhite, { colors: expect.arrayContaining([0.2126]) }, 2],
  ['an AI picture', { sessionType: 'photo_ai' }, blackwhite, { colors: [] }, 2],
  ['a mosaic tile', { purpose: 'tile' }, blackwhite, { colors: [] }, 1],
  ['a frame of a GIF', { purpose: 'frame', frame: 1, sessionType: 'animatedvideogif' }, blackwhite, { colors: [] }, 1],
  [
    'a coloured frame of a GIF',
    { purpose: 'frame', frame: 1, sessionType: 'animatedvideogif' },
    { ...blackwhite, peUsePhotoEffectsInGif: true },
    { colors: expect.arrayContaining([0.2126]) },
    1,
  ],
  ['an experience', {}, { ...blackwhite, ...experience }, { colors: [], background: '#123456' }, 1],
])('%s has its colours, and a frame only where one belongs', (_, composition, preferences, photo, count) => {
  const drawn = picturesOf(
    { ...composition, overlayURL: '/frame.png' },
    { peUsePhotoEffectsInGif: false, ...preferences },
  )
  expect(drawn[0]).toMatchObject(photo)
  expect(drawn).toHaveLength(count)
})

const strip = { ...template, isStrip: true, customTemplate: true, stripWidth: 620, stripHeight: 1844 }
const wide = { ...strip, width: 1844, height: 1240, stripWidth: 1844, stripHeight: 620 }

test('an own strip is drawn once, and lies twice on its sheet', () => {
  expect(canvasSize(strip)).toEqual({ width: 620, height: 1844 })
  expect(canvasSize(wide)).toEqual({ width: 1844, height: 620 })
  expect(canvasSize({ ...strip, customTemplate: false })).toEqual({ width: 1240, height: 1844 })
  expect(stripPlaces(strip).map(({ left, top }) => [left, top])).toEqual([
    [0, 0],
    [620, 0],
  ])
  expect(stripPlaces(wide)[1]).toEqual({ left: 0, top: 620, width: 1844, height: 620 })
})

const six = { ...template, numberOfPhotos: 3, photos: Array.from({ length: 6 }, () => slot) }
const own = { selectedPhotoTemplateID: 'CustomTemplate' }

test.each<[string, TemplateLayout, Partial<Preferences>, { sheet: boolean; single: boolean }]>([
  ['six slots for three photos', six, {}, { sheet: true, single: false }],
  ['an event that says no', { ...six, isStrip: false }, { eventID: 1 }, { sheet: false, single: false }],
  ['an event that says nothing', six, { eventID: 1 }, { sheet: true, single: false }],
  ['an own strip', strip, own, { sheet: true, single: true }],
  ['an own picture', { ...six, customTemplate: true }, own, { sheet: false, single: false }],
  ['a marked strip of an event', { ...strip, isStripChecked: true }, { eventID: 1 }, { sheet: true, single: true }],
])('strips: %s', (_, layout, change, { sheet, single }) => {
  const preferences = { ...defaultPreferences, ...change }
  expect(isStripSheet(layout, preferences)).toBe(sheet)
  expect(isSingleStrip(layout, preferences)).toBe(single)
})
