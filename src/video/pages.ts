/*
 * Assigns a component to each settings page about video. `satisfies` makes the compiler report a
 * page without a component, or a component without a page.
 */
import type { Pages } from '../settings/registry.ts'
import { VideoEffectsSettings } from './effects/editor/VideoEffectsSettings.tsx'
import { VideoEffectsGallery } from './effects/gallery/VideoEffectsGallery.tsx'
import { VideoFunctions } from './settings/VideoFunctions.tsx'
import { VideoOuputs } from './settings/VideoOuputs.tsx'

type VideoPages =
  'menu_video_outputs' | 'menu_video_functions' | 'menu_video_effects' | 'SETTING_VIDEO_GALLERY_EFFECTS_TITLE'

/**
 * Adds these names to the registry's own interface, so that it knows them without importing this
 * module.
 */
declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<VideoPages, true> {}
}

export default {
  menu_video_effects: VideoEffectsSettings,
  menu_video_functions: VideoFunctions,
  menu_video_outputs: VideoOuputs,
  SETTING_VIDEO_GALLERY_EFFECTS_TITLE: VideoEffectsGallery,
} satisfies Pages<VideoPages>
