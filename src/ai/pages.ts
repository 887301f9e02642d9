import type { Pages } from '../settings/registry.ts'
import { FilterPreview } from './filters/FilterPreview.tsx'
import { ManageExperience } from './filters/ManageExperience.tsx'
import { ManageFilters } from './filters/ManageFilters.tsx'
import { PhotoAICustomComposition } from './filters/PhotoAICustomComposition.tsx'
import { PhotoAIGenerateBackground } from './filters/PhotoAIGenerateBackground.tsx'
import { PhotoAIGenerateFilter } from './filters/PhotoAIGenerateFilter.tsx'
import { PhotoAIProFilters } from './filters/PhotoAIProFilters.tsx'
import { PhotoAISettings } from './PhotoAISettings.tsx'
import { AISceneGenerator } from './scenes/AISceneGenerator.tsx'
import { DefaultPhotoAIScenes } from './scenes/DefaultPhotoAIScenes.tsx'
import { ManageCustomAI } from './scenes/ManageCustomAI.tsx'
import { ManageDefaultAI } from './scenes/ManageDefaultAI.tsx'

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

export default {
  menu_photo_ai: PhotoAISettings,
  pe_ai_create_scene: AISceneGenerator,
  pe_ai_manage_scenes: ManageCustomAI,
  pe_ai_default_scenes: DefaultPhotoAIScenes,
  pe_ai_manage_filters: ManageFilters,
  SETTINGS_AI_MANAGE_SELECTION: ManageDefaultAI,
  SETTINGS_AI_GENERATE_BG: PhotoAIGenerateBackground,
  SETTINGS_AI_SELECT_FILTERS: PhotoAIProFilters,
  SETTINGS_AI_PREVIEW_FILTER: FilterPreview,
  SETTINGS_AI_MANAGE_EXP: ManageExperience,
  SETTINGS_AI_GENERATE_FILTER: PhotoAIGenerateFilter,
  SETTINGS_AI_COMPOSITION_TITLE: PhotoAICustomComposition,
} satisfies Pages<AIPages>
