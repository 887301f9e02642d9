import type { Pages } from '../settings/registry.ts'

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
  interface SettingsPages extends Record<GalleryPages, true> {}
}

export default {} satisfies Pages<GalleryPages>
