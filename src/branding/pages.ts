import type { Pages } from '../settings/registry.ts'
import { withTables } from '../settings/withTables.ts'
import { AppBranding } from './AppBranding.tsx'
import { ButtonDesigns } from './buttons/ButtonDesigns.tsx'
import { ButtonPositioning } from './buttons/ButtonPositioning.tsx'
import { designTables } from './buttons/designTables.ts'
import { positionTables } from './buttons/positionTables.ts'
import { ColorPage } from './colors/ColorPage.tsx'
import { colorTables } from './colors/colorTables.ts'
import { ScreenFile } from './files/ScreenFile.tsx'
import { screenFiles } from './files/screenFiles.ts'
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
  app_branding_sharing_button_colors: ShareScreenCustomize,
  app_branding_sharing_button_designs: ShareScreenCustomize,
  ...withTables(AppThemes, themePages),
} satisfies Pages<BrandingPages>
