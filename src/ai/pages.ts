import type { Pages } from '../settings/registry.ts'

type AIPages =
  | 'menu_photo_ai'
  | 'pe_ai_create_scene'
  | 'pe_ai_manage_scenes'
  | 'pe_ai_default_scenes'
  | 'pe_ai_manage_filters'
  | 'SETTINGS_AI_MANAGE_SELECTION'
  | 'SETTINGS_AI_GENERATE_BG'
  | 'SETTINGS_AI_SELECT_FILTERS'
  | 'SETTINGS_AI_PREVIEW_FILTER'
  | 'SETTINGS_AI_MANAGE_EXP'
  | 'SETTINGS_AI_GENERATE_FILTER'
  | 'SETTINGS_AI_COMPOSITION_TITLE'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<AIPages, true> {}
}

export default {} satisfies Pages<AIPages>
