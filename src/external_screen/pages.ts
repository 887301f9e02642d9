/*
 * Adds the television's two settings pages to the registry's types by declaration merging, and has
 * its components checked against those same names.
 */
import type { Pages } from '../settings/registry.ts'
import { TvCustomAnimations } from './settings/animations/TvCustomAnimations.tsx'
import { TvFunctions } from './settings/TvFunctions.tsx'

type TelevisionPages = 'menu_tv_functions' | 'EXTERNAL_SCREEN_CUSTOM_ANIMATIONS'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<TelevisionPages, true> {}
}

export default {
  menu_tv_functions: TvFunctions,
  EXTERNAL_SCREEN_CUSTOM_ANIMATIONS: TvCustomAnimations,
} satisfies Pages<TelevisionPages>
