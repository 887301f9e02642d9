// What pages draw by themselves, and the search finds too: no event's settings tree has it.
import { CameraType } from '../../core/enums.ts'
import type { Preferences } from '../../core/preferences.ts'
import { type TextKey, t } from '../../i18n/i18n.ts'

/**
 * Rows that share a page and a condition. A page may have several such groups, as menu_camera
 * does.
 */
type OwnRows = {
  /**
   * Has to equal the key of a page in the tree, since findSettings compares the two. Under any
   * other key the rows are never found.
   */
  page: string
  /** Without it they are always there. */
  when?: (now: Readonly<Preferences>) => boolean
  /** Titles by the rows' keys. */
  rows: Readonly<Record<string, TextKey>>
}

/**
 * The order counts, as the list is filtered and flattened without sorting. The texts are only keys
 * here and get translated whenever the rows are listed.
 */
const ownRows: readonly OwnRows[] = [
  {
    page: 'menu_camera',
    rows: {
      front: 'SETTING_CAMERA_FRONT',
      back: 'SETTING_CAMERA_BACK',
      gopro: 'SETTING_CAMERA_GOPRO',
      dslr: 'SETTING_CAMERA_DSLR',
    },
  },
  {
    page: 'menu_camera',
    // These add to the four cameras above, which have no condition: with this camera chosen the
    // page has 4 + 5 = 9 rows.
    when: ({ camera }) => camera === CameraType.GOPRO,
    rows: {
      gopro_connect: 'SETTING_CAMERA_GOPRO_TITLE',
      gopro_trim: 'SETTING_CAMERA_GOPRO_TRIM_VIDEO_ENDING',
      gopro_slomo: 'SETTING_CAMERA_GOPRO_SLOMO_FPS',
      gopro_delete: 'SETTING_CAMERA_GOPRO_DELETE_LAST_FILE',
      gopro_stabilisation: 'SETTINGS_CAMERA_STABILIZATION_TITLE',
    },
  },
  {
    page: 'menu_camera',
    // Never together with the group before, as camera holds one value. Here the page has 4 + 3 = 7
    // rows.
    when: ({ camera }) => camera === CameraType.DSLR,
    rows: {
      dslr_connect: 'SETTINGS_CAMERA_DSLR_CONNECT',
      dslr_rotate: 'SETTINGS_DSLR_ROTATE_PHOTO',
      dslr_front: 'SETTINGS_DSLR_DEVICE_FRONT_CAMERA',
    },
  },
  { page: 'menu_tv_functions', rows: { external_screen: 'EXTERNAL_SCREEN_RECONNECT' } },
  {
    page: 'menu_mirrorbooth',
    // Two of these keys come again under menu_experience_booth. That is no clash: each row is
    // listed with its page, and findSettings picks by page.
    when: ({ mirrorBoothEnabled }) => mirrorBoothEnabled,
    rows: {
      menu_mirrorbooth_branding: 'SETTINGS_MIRROR_BOOTH_INSTRUCTIONS_APPEAREANCE_BTN',
      mirror_booth_game_centre_enabled: 'SETTINGS_MIRROR_BOOTH_ENABLE_GAMECENTRE',
      mirror_booth_connect: 'SETTINGS_MIRROR_BOOTH_SOLVANE_CONNECT',
    },
  },
  {
    page: 'menu_experience_booth',
    when: ({ experienceBoothEnabled }) => experienceBoothEnabled,
    rows: {
      menu_mirrorbooth_branding: 'SETTINGS_MIRROR_BOOTH_INSTRUCTIONS_APPEAREANCE_BTN',
      experience_booth_experiences_only: 'SETTINGS_EXPERIENCE_BOOTH_EXPERIENCES_ONLY',
      experience_session_show_outline: 'SETTINGS_EXPERIENCE_BOOTH_SHOW_OUTLINE',
      experience_booth_manage: 'SETTINGS_EXPERIENCE_BOOTH_CHOOSE_EXPERIENCES',
      mirror_booth_connect: 'SETTINGS_MIRROR_BOOTH_SOLVANE_CONNECT',
    },
  },
  {
    page: 'menu_web_gallery_sharing_methods',
    rows: { webgallery_button_generate_qr: 'SETTINGS_WEB_GALLERY_SHARE_QR_TITLE' },
  },
  {
    page: 'menu_google_drive_dropbox',
    // One connected service is enough. With both connected the two rows are still listed once,
    // because they form a single group.
    when: ({ connectGoogleDrive, connectDropbox }) => connectGoogleDrive || connectDropbox,
    rows: { rendered: 'SETTING_CLOUD_BUTTON_UPLOAD_RENDERED', originals: 'SETTING_CLOUD_BUTTON_UPLOAD_ORIGINALS' },
  },
]

/** Those that are there now, each with its page. */
export const listOwnRows = (now: Readonly<Preferences>) =>
  ownRows
    .filter(({ when }) => !when || when(now))
    .flatMap(({ page, rows }) => Object.entries(rows).map(([key, title]) => ({ page, key, title: t(title) })))
