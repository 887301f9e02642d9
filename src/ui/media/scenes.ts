// What fills the screen of an event that brings nothing of its own, by the window's layout: a picture or an animation.
import { assetPath } from '../../platform/files.ts'
import type { LayoutVariant } from '../layout.ts'
import {
  MoveToBeginPhoneAnimation,
  MoveToBeginTabletAnimation,
  MoveToBeginWideAnimation,
  ThankYouPhoneAnimation,
  ThankYouTabletAnimation,
  ThankYouWideAnimation,
} from './builtIn.ts'

type Scenes = Record<LayoutVariant, string>

const scenes = (portrait: string, tablet: string, wide: string): Scenes => ({
  portrait,
  tablet,
  landscape: wide,
  'tablet-landscape': wide,
})
const home = (name: string) => assetPath(`scenes/home-${name}.svg`)

/** Behind the main screen. */
export const homeScenes = scenes(home('phone'), home('tall'), home('wide'))
/** Between two photos. */
export const interludeScenes = scenes(MoveToBeginPhoneAnimation, MoveToBeginTabletAnimation, MoveToBeginWideAnimation)
/** When guests leave. */
export const thanksScenes = scenes(ThankYouPhoneAnimation, ThankYouTabletAnimation, ThankYouWideAnimation)
