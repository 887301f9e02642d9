import type { Pages } from '../settings/registry.ts'

type SharingPages = 'menu_device_sharing_methods' | 'menu_web_gallery_sharing_methods' | 'webgallery_button_generate_qr'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<SharingPages, true> {}
}

export default {} satisfies Pages<SharingPages>
