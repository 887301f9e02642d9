import type { Pages } from '../settings/registry.ts'
import { TvCustomAnimations } from './settings/animations/TvCustomAnimations.tsx'

type TelevisionPages = 'menu_tv_functions' | 'EXTERNAL_SCREEN_CUSTOM_ANIMATIONS'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<TelevisionPages, true> {}
}

export default {
  EXTERNAL_SCREEN_CUSTOM_ANIMATIONS: TvCustomAnimations,
} satisfies Pages<TelevisionPages>
