/*
 * Ties the names of the processing pages to the components that draw them, and adds those names to
 * the settings registry's own type. Three of the names share `PreviewMosaic`.
 */
import type { Pages } from '../settings/registry.ts'
import { PhotoMosaic } from './mosaic/settings/PhotoMosaic.tsx'
import { PreviewCell } from './mosaic/settings/PreviewCell.tsx'
import { PreviewMosaic } from './mosaic/wall/PreviewMosaic.tsx'
import { PhotoEffectsSub } from './photo/effects/PhotoEffectsSub.tsx'
import { PhotoEffectsSettings } from './photo/settings/PhotoEffectsSettings.tsx'

type ProcessingPages =
  | 'menu_photo_effects'
  | 'pe_photo_effects'
  | 'menu_photo_mosaic'
  | 'mosaic_layout_preview'
  | 'mosaic_marking_preview_wall'
  | 'mosaic_marking_preview_photo'
  | 'mosaic_export_data'

/**
 * Merges into the registry's interface, so a name added to the union above is known there too, and
 * `satisfies` below checks the table against the same union.
 */
declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<ProcessingPages, true> {}
}

export default {
  menu_photo_effects: PhotoEffectsSettings,
  pe_photo_effects: PhotoEffectsSub,
  menu_photo_mosaic: PhotoMosaic,
  mosaic_layout_preview: PreviewMosaic,
  mosaic_marking_preview_wall: PreviewMosaic,
  mosaic_marking_preview_photo: PreviewCell,
  mosaic_export_data: PreviewMosaic,
} satisfies Pages<ProcessingPages>
