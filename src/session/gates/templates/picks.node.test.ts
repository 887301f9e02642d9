/*
 * Runs the rules of picks.ts on plain values, without a screen or a camera. The first tables cover
 * what refuses a design, what calls for a warning and when guests see themselves. The last one
 * turns picks into choices, where each row lists just what differs from the result for no picks.
 */
import { expect, test } from 'vitest'
import type { KalvionSessionType } from '../../../core/enums.ts'
import { defaultPreferences, type Preferences } from '../../../core/preferences.ts'
import type { GoPro } from '../../../devices/gopro/goPro.ts'
import { canPreview, findRefusal, mayFilmSmaller, type Refusal, toChoices } from './picks.ts'

/**
 * For refusals and warnings the cable alone counts, so no model is named.
 */
const wired: GoPro = { connectionMethod: 'wired' }

// The third row breaks both rules at once and shows that the missing network is reported before
// 4K.
test.each<[string, { texts?: boolean; is4k?: boolean; goPro?: GoPro; offline?: boolean }, Refusal | undefined]>([
  ['a plain design', { offline: true }, undefined],
  ['own texts', { texts: true }, undefined],
  ['own texts without a network', { texts: true, offline: true, is4k: true }, 'noInternet'],
  ['4K without a GoPro', { is4k: true }, 'only4K'],
  ['4K through the air', { is4k: true, goPro: { connectionMethod: 'wireless' } }, 'only4K'],
  ['4K on a cable', { is4k: true, goPro: wired, offline: true }, undefined],
])('%s', (_, { texts = false, is4k = false, goPro = {}, offline }, refusal) => {
  // A row that doesn't mention offline is online.
  expect(findRefusal({ captionsAvailable: texts, is4k }, goPro, !offline)).toBe(refusal)
})

test('only 4K at 240 pictures a second on a cable may film smaller', () => {
  expect(mayFilmSmaller({ is4k: true }, wired, { goproSlomoRate: 240 })).toBe(true)
  // This line and the next each change one condition of the first, and either is enough to prevent
  // the warning.
  expect(mayFilmSmaller({ is4k: true }, wired, { goproSlomoRate: 120 })).toBe(false)
  expect(mayFilmSmaller({ is4k: false }, wired, { goproSlomoRate: 240 })).toBe(false)
})

/**
 * A GoPro that takes no photos, known by its model name.
 */
const mini: GoPro = { modelName: 'HERO11 Black Mini' }
// Slow motion at 60 is refused for the booth's camera but not for a GoPro, whose branch returns
// before the rate is looked at. Likewise the Mini matters only when the camera is set to GoPro.
test.each<[KalvionSessionType, Partial<Preferences>, GoPro, boolean]>([
  ['photo', { slomoFPSRate: 120 }, {}, true],
  ['slomo', { slomoFPSRate: 30 }, {}, true],
  ['slomo', { slomoFPSRate: 60 }, {}, false],
  ['slomo', { slomoFPSRate: 60, camera: 'gopro' }, wired, true],
  ['video', { camera: 'gopro' }, mini, false],
  ['video', { camera: 'front' }, mini, true],
])('guests of %s with %j and the GoPro %j see themselves: %s', (type, set, goPro, expected) => {
  expect(canPreview(type, { ...defaultPreferences, ...set }, goPro)).toBe(expected)
})

const frame = {
  type: 'animatedvideogif',
  index: 2,
  overlayURL: 'frame',
  captionsAvailable: true,
  isMosaic: false,
} as const
/**
 * Has no captions while the frame has them, so the row with both shows that the last pick decides:
 * the result is false.
 */
const sheet = { ...frame, type: 'animatedgif', index: 1, overlayURL: 'sheet', captionsAvailable: false } as const
/**
 * Index -1 stands for no design, since 0 is the first one.
 */
const none = {
  templateIndex: -1,
  overlayURL: '',
  printableGifIndex: -1,
  overlayURLPrintableGif: '',
  captionsAvailable: false,
  isMosaic: false,
}
const ofFrame = { templateIndex: 2, overlayURL: 'frame' }
const ofSheet = { printableGifIndex: 1, overlayURLPrintableGif: 'sheet' }
test.each([
  [
    'a photo',
    [{ ...frame, type: 'photo', isMosaic: true } as const],
    { ...ofFrame, captionsAvailable: true, isMosaic: true },
  ],
  ['a GIF with a sheet', [frame, sheet], { ...ofFrame, ...ofSheet }],
  ['a GIF without a sheet', [frame], { ...ofFrame, captionsAvailable: true }],
  ['a GIF with only a sheet', [{ ...sheet, captionsAvailable: true }], { ...ofSheet, captionsAvailable: true }],
  ['no design', [], {}],
])('%s', (_, picks, choices) => {
  expect(toChoices(picks)).toEqual({ ...none, ...choices })
})
