/*
 * Collects the branding pages under the keys by which settings open them. Pages that differ only
 * in their table are made from one component and a set of tables; the others are listed by hand.
 * The same keys are added to the registry's types, so a key has to be known both here and there.
 */
import type { Pages } from '../settings/registry.ts'
import { withTables } from '../settings/withTables.ts'
import { AppBranding } from './AppBranding.tsx'
import { CustomAnimations } from './animations/CustomAnimations.tsx'
import { ownAnimations } from './animations/ownAnimations.ts'
import { ButtonDesigns } from './buttons/ButtonDesigns.tsx'
import { ButtonPositioning } from './buttons/ButtonPositioning.tsx'
import { designTables } from './buttons/designTables.ts'
import { positionTables } from './buttons/positionTables.ts'
import { ColorPage } from './colors/ColorPage.tsx'
import { colorTables } from './colors/colorTables.ts'
import { ScreenFile } from './files/ScreenFile.tsx'
import { screenFiles } from './files/screenFiles.ts'
import { MirrorBoothBranding } from './MirrorBoothBranding.tsx'
import { ShareScreenCustomize } from './sharing/ShareScreenCustomize.tsx'
import { TemplateBranding } from './TemplateBranding.tsx'
import { AppThemes } from './themes/AppThemes.tsx'
import { themePages } from './themes/themePages.ts'
import { WebGalleryBranding } from './web_gallery/WebGalleryBranding.tsx'

/**
 * Each key of a table set becomes a page, so a new entry in `screenFiles`, for instance, needs no
 * change here. Keys must differ between the sets, because a later spread replaces an earlier page
 * without notice.
 */
const tables = {
  ...withTables(ScreenFile, screenFiles),
  ...withTables(CustomAnimations, ownAnimations),
  ...withTables(ButtonDesigns, designTables),
  ...withTables(ButtonPositioning, positionTables),
  ...withTables(ColorPage, colorTables),
  ...withTables(AppThemes, themePages),
}

/**
 * Keys from tables are derived; a page without a table has to be added here and in the export
 * below.
 */
type BrandingPages =
  | keyof typeof tables
  | 'menu_template_branding'
  | 'menu_app_branding'
  | 'menu_mirrorbooth_branding'
  | 'menu_web_gallery_branding'
  | 'app_branding_sharing_button_colors'
  | 'app_branding_sharing_button_designs'
  | 'mirrorbooth_sharing_button_colors'
  | 'mirrorbooth_sharing_button_designs'

declare module '../settings/registry.ts' {
  // Has to be an interface, since only interfaces merge with the declaration in the registry. It
  // exists for the types alone and does nothing at run time.
  interface SettingsPages extends Record<BrandingPages, true> {}
}

/**
 * `satisfies` checks the pages against the key list while the object keeps its own, more exact
 * type.
 */
export default {
  ...tables,
  menu_template_branding: TemplateBranding,
  menu_app_branding: AppBranding,
  menu_mirrorbooth_branding: MirrorBoothBranding,
  menu_web_gallery_branding: WebGalleryBranding,
  app_branding_sharing_button_colors: ShareScreenCustomize,
  app_branding_sharing_button_designs: ShareScreenCustomize,
  mirrorbooth_sharing_button_colors: ShareScreenCustomize,
  mirrorbooth_sharing_button_designs: ShareScreenCustomize,
} satisfies Pages<BrandingPages>
