/*
 * Connects four page keys with their components and makes the keys known to the registry's types.
 * Both managers share a component, which tells them apart by its `pageKey`.
 */
import type { Pages } from '../settings/registry.ts'
import { ManageCustomOverlays } from './manager/ManageCustomOverlays.tsx'
import { PhotoOverlaysSettings, VideoOverlaysSettings } from './OverlaysPage.tsx'

type OverlayPages =
  'menu_photo_overlays' | 'menu_video_overlays' | 'SETTINGS_PHOTO_OVERLAYS_MANAGE' | 'SETTINGS_VIDEO_OVERLAYS_MANAGE'

declare module '../settings/registry.ts' {
  // Declarations of one interface merge, so these keys join those already there.
  interface SettingsPages extends Record<OverlayPages, true> {}
}

export default {
  SETTINGS_PHOTO_OVERLAYS_MANAGE: ManageCustomOverlays,
  SETTINGS_VIDEO_OVERLAYS_MANAGE: ManageCustomOverlays,
  menu_photo_overlays: PhotoOverlaysSettings,
  menu_video_overlays: VideoOverlaysSettings,
} satisfies Pages<OverlayPages>
