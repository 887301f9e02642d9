/*
 * Checks which rows a set of abilities yields, what their wheels offer and what each one saves. It
 * needs no browser or camera, since the abilities are plain data and the preferences are passed
 * in.
 */
import { expect, test } from 'vitest'
import { CameraLens, SlomoRates } from '../../../core/enums.ts'
import { defaultPreferences } from '../../../core/preferences.ts'
import type { Abilities } from '../abilities.ts'
import { getProperties } from './properties.ts'

const phone: Abilities = {
  zoom: { min: 0.5, max: 8 },
  exposureCompensation: { min: -1, max: 1 },
  exposureTime: { min: 10, max: 100 },
  iso: { min: 100, max: 200 },
}

test.each([
  { rate: SlomoRates._30, rows: ['Lens Type', 'Exposure', 'Slomo Video Recording'] },
  { rate: SlomoRates._120, rows: ['Lens Type', 'Exposure', 'Slomo Video Recording', 'ISO', 'Shutter Speed'] },
])('at $rate pictures a second a phone has $rows', ({ rate, rows }) => {
  const preferences = { ...defaultPreferences, slomoFPSRate: rate }
  expect(getProperties('back', phone, [60, 120], preferences).map(({ title }) => title)).toEqual(rows)
  // Without abilities the lens row remains, with the wide angle alone, and so does the rate row,
  // even at a high rate.
  expect(getProperties('back', {}, [], preferences).map(({ title }) => title)).toEqual([rows[0], rows[2]])
})

test('each wheel offers what the camera has, and stores it in its own field', () => {
  // 4000 microseconds is 1/250s, one of the times offered at 60.
  const preferences = { ...defaultPreferences, slomoFPSRate: SlomoRates._60, cameraShutterSpeed: 4000 }
  const rows = getProperties('back', phone, [60], preferences)
  expect(rows.map(({ options, value }) => [value, options.map(({ label }) => label)])).toEqual([
    ['Wide angle', ['Wide angle', 'Ultra wide angle', 'Telephoto']],
    ['0', ['1', '0', '-1']],
    ['1920x1080\n 60 FPS', ['1920x1080\n 30 FPS', '1920x1080\n 60 FPS']],
    ['Auto', ['Auto', '200', '100']],
    ['1/250s', ['Auto', '1/125s', '1/250s', '1/500s', '1/1000s']],
  ])
  // Saves the second entry of each wheel, for example 1/125s, which is 1,000,000 / 125 = 8000.
  expect(rows.map(({ options, save }) => save(options[1]?.value ?? ''))).toEqual([
    { backCameraLensType: CameraLens.ULTRA },
    { cameraExposure: 0 },
    { slomoFPSRate: 60 },
    { cameraISO: 200 },
    { cameraShutterSpeed: 8000 },
  ])
})
