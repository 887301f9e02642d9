// Sets the GoPro for the next shot.
import {
  FramesPerSecondID,
  KalvionSessionType,
  GoproSettingID as Setting,
  VideoResolutionID,
} from '../../core/enums.ts'
import { defaultPreferences, type Preferences, readPreferences } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { getClipPlan } from '../../video/clipPlan.ts'
import type { NextShot } from '../cameras.ts'
import { GoproModel, readGoPro } from './goPro.ts'
import { changeMode, control, goProChangeSetting } from './requests.ts'

type Wish = ['mode', 'photo' | 'video'] | [Setting, number]

/** What the connected camera has been told. Each wish takes it up to half a second, in which guests wait. */
const told = new Map<unknown, unknown>()
let toldTo = readGoPro()

/** People may have switched the camera by hand. */
export const forgetMode = () => told.delete('mode')

/** It was away, and may be another one by now. */
export const forgetWishes = () => told.clear()

/** Answers false when the camera is away. */
export async function configure(next: NextShot, signal: AbortSignal) {
  let hears: boolean | undefined
  if (toldTo !== readGoPro()) told.clear()
  toldTo = readGoPro()
  if (!told.has('mode')) await control(true)
  for (const [what, value] of getWishes(next, readPreferences(), toldTo.modelName)) {
    if (signal.aborted) break
    if (told.get(what) === value) continue
    const { status } = await (what === 'mode' ? changeMode(value) : goProChangeSetting(what, value))
    // A model that refuses one takes its pictures all the same.
    if (status > 0) told.set(what, value)
    hears ||= status > 0
  }
  return hears ?? true
}

const { HERO11, HERO12, HERO13 } = GoproModel
/** Models with a simple menu, which hides settings. */
const withMenus: unknown[] = [HERO11, HERO12, HERO13]

/** The sides of larger templates ask for 4K. */
const LARGE = 2144

/** In the order in which the camera wants to hear it. */
export function getWishes(next: NextShot, preferences: Readonly<Preferences>, model?: GoproModel): Wish[] {
  const menu: Wish[] = withMenus.includes(model) ? [[Setting.ControlMode, 1]] : []
  if (isPhotoType(next.sessionType)) return [...menu, ['mode', 'photo'], [Setting.PhotoOutput, 0]]
  const { width = 0, height = 0 } = next.template ?? {}
  const isLarge = Math.max(width, height) >= LARGE
  return [
    ...menu,
    ['mode', 'video'],
    [Setting.VideoResolution, isLarge ? VideoResolutionID._4k : VideoResolutionID._1080],
    [Setting.Hypersmooth, preferences.goProStabilization ?? defaultPreferences.goProStabilization],
    [Setting.FramesPerSecond, rates.get(getRate(next, preferences)) ?? FramesPerSecondID._30],
  ]
}

const rates = new Map<unknown, FramesPerSecondID>([
  [240, FramesPerSecondID._240],
  [120, FramesPerSecondID._120],
  [60, FramesPerSecondID._60],
])

/** What plays slowly later needs more pictures a second. */
function getRate({ sessionType, taken }: NextShot, preferences: Readonly<Preferences>) {
  if (sessionType === KalvionSessionType.slomo) return preferences.goproSlomoRate
  const clip = getClipPlan(sessionType, preferences)[taken]
  return clip && ({ 2: 60, 4: 120 }[Number(clip.speed)] ?? preferences.exportFps)
}
