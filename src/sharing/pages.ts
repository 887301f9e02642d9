import type { Pages } from '../settings/registry.ts'
import { DeviceSharingMethods } from './settings/DeviceSharingMethods.tsx'
import { WebGalleryQR } from './settings/WebGalleryQR.tsx'
import { WebGallerySharingMethods } from './settings/WebGallerySharingMethods.tsx'

type SharingPages = 'menu_device_sharing_methods' | 'menu_web_gallery_sharing_methods' | 'webgallery_button_generate_qr'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<SharingPages, true> {}
}

export default {
  menu_device_sharing_methods: DeviceSharingMethods,
  menu_web_gallery_sharing_methods: WebGallerySharingMethods,
  webgallery_button_generate_qr: WebGalleryQR,
} satisfies Pages<SharingPages>
