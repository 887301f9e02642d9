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

type BrandingPages =
  | 'menu_template_branding'
  | 'menu_app_branding'
  | 'app_branding_app_themes'
  | 'app_branding_app_background'
  | 'app_branding_theme_color'
  | 'app_branding_attract_screen'
  | 'app_branding_in_between'
  | 'app_branding_thank_screen'
  | 'app_branding_countdown_screen'
  | 'app_branding_record_screen'
  | 'app_branding_button_designs'
  | 'app_branding_header_button_designs'
  | 'app_branding_button_positioning'
  | 'app_branding_buttons_text_fonts'
  | 'menu_web_gallery_branding'
  | 'app_branding_sharing_button_colors'
  | 'app_branding_sharing_button_designs'
  | 'menu_mirrorbooth_branding'
  | 'mirrorbooth_app_background'
  | 'mirrorbooth_app_themes'
  | 'mirrorbooth_theme_color'
  | 'mirrorbooth_button_positioning'
  | 'mirrorbooth_button_designs'
  | 'mirrorbooth_header_button_designs'
  | 'mirrorbooth_sharing_button_colors'
  | 'mirrorbooth_sharing_button_designs'
  | 'attract_screen_mirrorbooth_file'
  | 'mirrorbooth_are_you_ready_screen'
  | 'mirrorbooth_countdown_screen'
  | 'mirrorbooth_compliment_screen'
  | 'mirrorbooth_great_job_screen'
  | 'mirrorbooth_record_screen'
  | 'mirrorbooth_photo_transition_screen'
  | 'mirrorbooth_processing_media_screen'
  | 'mirrorbooth_thank_screen'
  | 'mirrorbooth_printing_screen'

declare module '../settings/registry.ts' {
  interface SettingsPages extends Record<BrandingPages, true> {}
}

export default {
  ...withTables(ScreenFile, screenFiles),
  ...withTables(ButtonDesigns, designTables),
  ...withTables(ButtonPositioning, positionTables),
  ...withTables(ColorPage, colorTables),
  menu_template_branding: TemplateBranding,
  menu_app_branding: AppBranding,
  menu_mirrorbooth_branding: MirrorBoothBranding,
  app_branding_sharing_button_colors: ShareScreenCustomize,
  app_branding_sharing_button_designs: ShareScreenCustomize,
  mirrorbooth_sharing_button_colors: ShareScreenCustomize,
  mirrorbooth_sharing_button_designs: ShareScreenCustomize,
  ...withTables(AppThemes, themePages),
  ...withTables(CustomAnimations, ownAnimations),
} satisfies Pages<BrandingPages>
