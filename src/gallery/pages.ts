/*
 * Joins the gallery's settings pages to the settings registry. A union names their keys, a module
 * augmentation adds those keys to the registry's interface, and the default export gives the
 * component for each.
 */
import type { Pages } from '../settings/registry.ts'
import { GoogledriveDropbox } from './drives/GoogledriveDropbox.tsx'
import { ManageMirteloGallery } from './reels/ManageMirteloGallery.tsx'
import { CreateMirteloWizard } from './reels/wizard/CreateMirteloWizard.tsx'
import { Analytics } from './report/Analytics.tsx'
import { LocalGalleryQRPage, NetworkQRPage, SharingStationQR } from './station/settings/codes.tsx'
import { Drovana } from './station/settings/Drovana.tsx'

type GalleryPages =
  | 'menu_offline_sharing'
  | 'generate_qr_for_drovana'
  | 'generate_qr_local_gallery'
  | 'generate_qr_network'
  | 'menu_google_drive_dropbox'
  | 'menu_analytics'
  | 'mirtelo_manage_gallery'
  | 'mirtelo_create_new'

declare module '../settings/registry.ts' {
  // Merges with the interface declared in the registry. It exists for the type checker alone and
  // adds nothing at run time.
  interface SettingsPages extends Record<GalleryPages, true> {}
}

/**
 * `satisfies` checks the table against the union, yet keeps each component's own type.
 */
export default {
  menu_offline_sharing: Drovana,
  generate_qr_local_gallery: LocalGalleryQRPage,
  generate_qr_network: NetworkQRPage,
  generate_qr_for_drovana: SharingStationQR,
  mirtelo_manage_gallery: ManageMirteloGallery,
  mirtelo_create_new: CreateMirteloWizard,
  menu_analytics: Analytics,
  menu_google_drive_dropbox: GoogledriveDropbox,
} satisfies Pages<GalleryPages>
