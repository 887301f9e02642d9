import { ShareScreenCustomize } from '../branding/sharing/ShareScreenCustomize.tsx'
import type { Pages } from '../settings/registry.ts'
import { ExperienceBoothSettings } from './settings/ExperienceBoothSettings.tsx'
import { SolvaneModal } from './settings/help/SolvaneModal.tsx'
import { MirrorBooth } from './settings/MirrorBooth.tsx'

type BoothPages =
  | 'menu_mirrorbooth'
  | 'mirror_booth_connect'
  | 'menu_experience_booth'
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
  interface SettingsPages extends Record<BoothPages, true> {}
}

export default {
  menu_mirrorbooth: MirrorBooth,
  mirror_booth_connect: SolvaneModal,
  menu_experience_booth: ExperienceBoothSettings,
  mirrorbooth_sharing_button_colors: ShareScreenCustomize,
  mirrorbooth_sharing_button_designs: ShareScreenCustomize,
} satisfies Pages<BoothPages>
