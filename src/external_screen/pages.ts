import type { Pages } from '../settings/registry.ts'

type TelevisionPages = 'menu_tv_functions' | 'EXTERNAL_SCREEN_CUSTOM_ANIMATIONS'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<TelevisionPages, true> {}
}

export default {} satisfies Pages<TelevisionPages>
