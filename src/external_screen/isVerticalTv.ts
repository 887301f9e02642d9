// Whether the television stands upright. Only the settings of the mode that it is in count.
import { readPreferences } from '../core/preferences.ts'
import { readTelevision } from './modes.ts'

export const isVerticalLeft = () => readTelevision(readPreferences()).verticalLeft
export const isVerticalRight = () => readTelevision(readPreferences()).verticalRight
export const isVerticalTv = () => isVerticalLeft() || isVerticalRight()
