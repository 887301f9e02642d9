// Whether the television stands upright. Only the settings of the mode that it is in count.
import { readPreferences } from '../core/preferences.ts'

/** For each mode, what turns its picture to the left (+90 degrees) and to the right. With both it is turned to the right. */
const modes = [
  { on: 'tvFunctionsStandby', left: 'standbyTvVertical', right: 'standbyTvOrientationVerticalRight' },
  { on: 'tvFunctionsShowSession', left: 'showSessionTvVertical', right: 'showSessionTvOrientationVerticalRight' },
  { on: 'tvFunctionsShowBoth', left: 'showBothTvVerticalTv', right: 'showBothVerticalOrientationRight' },
  { on: 'tvFunctionsSlideshow', left: 'showSlideshowTvVerticalTv', right: 'showSlideshowVerticalOrientationRight' },
  { on: 'tvFunctionsMosaic', left: 'mosaicVerticalTv', right: 'mosaicVerticalRight' },
] as const

function isTurned(side: 'left' | 'right') {
  const preferences = readPreferences()
  return modes.some(({ on, [side]: turned }) => preferences[on] && preferences[turned])
}

export const isVerticalLeft = () => isTurned('left')
export const isVerticalRight = () => isTurned('right')
export const isVerticalTv = () => isVerticalLeft() || isVerticalRight()
