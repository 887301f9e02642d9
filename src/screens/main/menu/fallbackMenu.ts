import type { Preferences } from '../../../core/preferences.ts'
import { type TextKey, t } from '../../../i18n/i18n.ts'
import type { PageKey } from '../../../settings/registry.ts'
import { getMenuState, type MenuSection } from './section.ts'

type Section = {
  title: TextKey
  /** Stations take no pictures. */
  notOnStations?: boolean
  /** Closed whenever the menu opens. */
  closed?: boolean
  pages: Partial<Record<PageKey, TextKey>>
}

const table: Section[] = [
  {
    title: 'SETTINGS_ESSENTIALS',
    pages: {
      menu_general: 'SETTINGS_GENERAL',
      menu_sessions: 'SETTINGS_SESSION',
      menu_sessions_timeouts: 'SETTINGS_SESSION_TIMEOUTS',
      menu_camera: 'SETTINGS_CAMERA',
      menu_trigger_session: 'SETTINGS_TRIGGER_SESSION',
      menu_ui_customisation: 'SETTINGS_UI_CUSTOMISATION',
    },
  },
  {
    title: 'MENU_OPTION_PHOTO',
    notOnStations: true,
    pages: {
      menu_photo_functions: 'SETTINGS_PHOTO_FUNCTIONS',
      menu_photo_effects: 'SETTINGS_PHOTO_EFFECTS',
      menu_photo_overlays: 'SETTINGS_PHOTO_OVERLAYS',
    },
  },
  {
    title: 'SETTINGS_VIDEO',
    notOnStations: true,
    pages: {
      menu_video_functions: 'SETTINGS_VIDEO_FUNCTIONS',
      menu_video_outputs: 'SETTINGS_VIDEO_OUTPUTS',
      menu_video_effects: 'SETTINGS_VIDEO_EFFECTS',
      menu_video_overlays: 'SETTINGS_VIDEO_OVERLAYS',
    },
  },
  {
    title: 'SETTINGS_TV',
    pages: { menu_tv_functions: 'SETTINGS_TV_FUNCTIONS', menu_mirrorbooth: 'SETTINGS_MIRROR_BOOTH' },
  },
  {
    title: 'SETTINGS_PRINT_AND_SHARING',
    pages: {
      menu_print: 'SETTINGS_PRINTER',
      menu_offline_sharing: 'SETTINGS_OFFLINE_SHARING',
      menu_device_sharing_methods: 'SETTINGS_DEVICE_SHARING_METHODS',
      menu_google_drive_dropbox: 'SETTINGS_GOOGLE_DRIVE_DROPBOX',
    },
  },
  { title: 'SETTINGS_BLUETOOTH', pages: { menu_bluetooth_methods: 'SETTINGS_BLUETOOTH_METHODS' } },
  {
    title: 'SETTINGS_MARKETING',
    pages: {
      menu_analytics: 'SETTINGS_ANALYTICS',
      menu_template_branding: 'SETTINGS_TEMPLATE_BRANDING',
      menu_app_branding: 'SETTINGS_APP_BRANDING',
      menu_mirrorbooth_branding: 'SETTINGS_MIRROR_BOOTH_BRANDING',
    },
  },
  { title: 'SETTINGS_TOOLS', closed: true, pages: { menu_tools: 'SETTINGS_ADVANCED_TOOLS' } },
]

const pictures = new Map([
  ['menu_mirrorbooth_branding', 'menu_mirrorbooth'],
  ['menu_tools', 'menu_tools'],
])

type Settings = Pick<Readonly<Preferences>, 'onlineSyncMode' | 'drovanaStationMode' | 'menuOpenedStates'>

/** The settings pages of an event that brings no settings tree, such as one from an archive. */
export function defaultFallbackMenu(preferences: Settings): MenuSection[] {
  const isStation = preferences.onlineSyncMode || preferences.drovanaStationMode
  return table
    .filter(({ notOnStations }) => !(notOnStations && isStation))
    .map(({ title, closed, pages }) => ({
      title: t(title),
      opened: !closed && getMenuState(preferences, t(title)),
      sectionItems: Object.entries(pages).map(([key, title]) => ({ title: t(title), key, picture: pictures.get(key) })),
    }))
}
