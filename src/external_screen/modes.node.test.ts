/*
 * Checks that only the settings of the mode that is on turn the television. Each row names a few
 * settings, and what readTelevision must make of them to the left and to the right; isVerticalTv
 * must hold as soon as one of the two does.
 */
import { expect, test } from 'vitest'
import { defaultPreferences, type Preferences, readPreferences, setPreferences } from '../core/preferences.ts'
import { isVerticalTv, readTelevision } from './modes.ts'

test.each<[Partial<Preferences>, left: boolean, right: boolean]>([
  [{}, false, false],
  [{ tvFunctionsStandby: true, standbyTvVertical: true }, true, false],
  [{ tvFunctionsStandby: true, mosaicVerticalTv: true, showSessionTvVertical: true }, false, false],
  [{ tvFunctionsShowSession: true, showSessionTvOrientationVerticalRight: true }, false, true],
  [{ tvFunctionsShowBoth: true, showBothTvVerticalTv: true }, true, false],
  [
    { tvFunctionsSlideshow: true, showSlideshowTvVerticalTv: true, showSlideshowVerticalOrientationRight: true },
    true,
    true,
  ],
  [{ tvFunctionsMosaic: true, mosaicVerticalRight: true }, false, true],
])('with %o, the television is turned to the left: %s, to the right: %s', (settings, left, right) => {
  // The defaults come first, so that no mode of an earlier row stays on.
  setPreferences({ ...defaultPreferences, ...settings })
  const { verticalLeft, verticalRight } = readTelevision(readPreferences())
  expect([verticalLeft, verticalRight, isVerticalTv()]).toEqual([left, right, left || right])
})
