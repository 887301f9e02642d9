/*
 * Checks how the range that a camera names becomes the values on offer, and how those and the
 * preferences become the settings asked of its track. All of it is plain calculation on made-up
 * abilities, so no camera is opened.
 */
import { expect, test } from 'vitest'
import { CameraLens } from '../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../core/preferences.ts'
import { type Abilities, getExposures, getIsoValues, getLenses, getShutterSpeeds, getZoom } from './abilities.ts'
import { getAdjustment } from './adjustCamera.ts'

const { WIDE, ULTRA, TELE } = CameraLens
/**
 * Reaches to both sides of 1, which is what marks a camera as one of several lenses. The webcam
 * below counts in steps of its own and has a single lens.
 */
const phone = { min: 0.5, max: 8 }
const webcam = { min: 100, max: 400 }

// The maker is trimmed and put in small letters, so " Google " finds 5, while an unknown one gets
// 3. A range that ends at 2 cuts the 5 down to 2, and the webcam raises the usual 1 to its minimum
// of 100.
test.each([
  { zoom: phone, lens: WIDE, maker: '', is: 1 },
  { zoom: phone, lens: ULTRA, maker: '', is: 0.5 },
  { zoom: phone, lens: TELE, maker: ' Google ', is: 5 },
  { zoom: phone, lens: TELE, maker: 'HUAWEI', is: 4 },
  { zoom: phone, lens: TELE, maker: 'Other', is: 3 },
  { zoom: { min: 0.5, max: 2 }, lens: TELE, maker: 'Google', is: 2 },
  { zoom: webcam, lens: TELE, maker: '', is: 100 },
  { zoom: undefined, lens: WIDE, maker: '', is: undefined },
])('the zoom $zoom shows what the lens $lens of $maker sees: $is', ({ zoom, lens, maker, is }) => {
  expect(getZoom(lens, { zoom }, maker)).toBe(is)
})

test('a camera offers what it names, and nothing else', () => {
  expect(getLenses({ zoom: phone })).toHaveLength(3)
  expect(getLenses({ zoom: webcam })).toEqual([WIDE])
  // Only whole stops count, so 2.5 is rounded down to 2. A range that starts at 0, as in the next
  // line, offers none.
  expect(getExposures({ exposureCompensation: { min: -2, max: 2.5 } })).toEqual([2, 1, 0, -1, -2])
  expect(getExposures({ exposureCompensation: { min: 0, max: 255 } })).toEqual([])
  expect(getIsoValues({ iso: { min: 100, max: 800 } })).toEqual([0, 800, 400, 200, 100])
  // The range is in units of 100 microseconds. At 120 pictures a second 1/30 and 1/60 are too
  // long; 1/2000 is 5 units and fits, 1/4000 is 2.5 and falls below 4.
  expect(getShutterSpeeds({ exposureTime: { min: 4, max: 2000 } }, 120)).toEqual([0, 8000, 4000, 2000, 1000, 500])
  expect([getExposures({}), getIsoValues({}), getShutterSpeeds({}, 60)]).toEqual([[], [], []])
})

const abilities: Abilities = {
  zoom: phone,
  torch: true,
  exposureCompensation: { min: -2, max: 2 },
  exposureMode: ['manual', 'continuous'],
  exposureTime: { min: 1, max: 1000 },
  iso: { min: 100, max: 3200 },
}
const chosen = { backCameraLensType: ULTRA, cameraExposure: 1, cameraISO: 800, cameraShutterSpeed: 2000 }

// At 30 the brightness and the lens count; above it sensitivity and exposure time do, and the zoom
// is that of the wide lens. The chosen 2000 microseconds become 20 units. An ISO of 6400 and a
// time of 5000 units lie outside their ranges and are left out.
test.each<[what: string, rate: number, preferences: Partial<Preferences>, has: Abilities, adjustment: object]>([
  ['photos', 30, chosen, abilities, { zoom: 0.5, exposureCompensation: 1, exposureMode: 'continuous', torch: true }],
  [
    'slow motion',
    60,
    chosen,
    abilities,
    { zoom: 1, exposureCompensation: 0, exposureMode: 'manual', exposureTime: 20, iso: 800, torch: true },
  ],
  [
    'slow motion that adjusts itself',
    60,
    {},
    abilities,
    { zoom: 1, exposureCompensation: 0, exposureMode: 'continuous', torch: true },
  ],
  [
    'what another camera had',
    60,
    { cameraISO: 6400, cameraShutterSpeed: 500_000 },
    { iso: abilities.iso, exposureTime: abilities.exposureTime },
    {},
  ],
  ['a camera without any of it', 60, chosen, {}, {}],
])('the camera is set up for %s', (_, frameRate, preferences, has, adjustment) => {
  const wanted = getAdjustment(has, { side: 'back', frameRate }, { ...defaultPreferences, ...preferences }, true)
  // The round trip drops fields that are undefined, much as adjust does before it applies the
  // rest.
  expect(JSON.parse(JSON.stringify(wanted))).toEqual(adjustment)
})
