// What the side menu lists: the operator's favourites, the event's management, and the settings pages.
import type { Preferences } from '../../../core/preferences.ts'
import { type TextKey, t } from '../../../i18n/i18n.ts'
import type { IconName } from '../../../ui/Icon.tsx'
import { defaultFallbackMenu } from './fallbackMenu.ts'
import { getMenuState, type MenuAction, type MenuSection } from './section.ts'

type Settings = Readonly<Preferences>

/** The whole menu. An event without a settings tree has the built-in pages. */
export const buildMenu = (preferences: Settings): MenuSection[] => [
  ...getFavorites(preferences),
  {
    title: t('SETTINGS_EVENT_MANAGEMENT'),
    opened: getMenuState(preferences, t('SETTINGS_EVENT_MANAGEMENT')),
    sectionItems: getManagement(preferences).map((entry) => ({ ...entry, title: t(entry.title) })),
  },
  ...getMenuItems(preferences),
]

function getFavorites(preferences: Settings): MenuSection[] {
  const favorites = preferences.favoriteMenuItems ?? []
  const title = t('SETTINGS_FAVORITES')
  const sectionItems = favorites.map(({ title, key }) => ({ title, key, fromFavoriteMenu: true }))
  return favorites.length ? [{ title, opened: getMenuState(preferences, title), sectionItems }] : []
}

type Kind = Pick<Settings, 'isDemoEvent' | 'isTestingEvent' | 'onlineSyncMode' | 'drovanaStationMode'>
type Management = { title: TextKey; action: MenuAction; icon: IconName }

function getManagement({ isDemoEvent, isTestingEvent, onlineSyncMode, drovanaStationMode }: Kind) {
  const isTrial = isDemoEvent || isTestingEvent
  const isStation = onlineSyncMode || drovanaStationMode
  const entries: (Management | false)[] = [
    isTrial && !onlineSyncMode && { title: 'MENU_EXIT_TEST_EVENT', action: 'exit', icon: 'logout' },
    isStation && {
      title: onlineSyncMode ? 'MENU_EXIT_ONLINE_SYNC' : 'MENU_EXIT_DROVANA',
      action: 'exit',
      icon: 'logout',
    },
    !isStation && { title: 'MENU_REFRESH_EVENT', action: 'refresh', icon: 'refresh' },
    !isStation && !isTrial && { title: 'MENU_CLOSE_EVENT', action: 'close', icon: 'logout' },
    { title: 'MENU_QUEUE', action: 'queue', icon: 'upload' },
    { title: 'MENU_GALLERY', action: 'gallery', icon: 'gallery' },
  ]
  return entries.filter((entry) => !!entry)
}

/** The pages that an event's tree can put into the menu. */
const menuPages: readonly (string | undefined)[] = [
  'menu_sessions',
  'menu_sessions_timeouts',
  'menu_camera',
  'menu_trigger_session',
  'menu_privacy',
  'menu_general',
  'menu_ui_customisation',
  'menu_photo_functions',
  'menu_photo_effects',
  'menu_photo_ai',
  'menu_photo_overlays',
  'menu_photo_mosaic',
  'menu_video_outputs',
  'menu_video_functions',
  'menu_video_effects',
  'menu_video_overlays',
  'menu_tv_functions',
  'menu_print',
  'menu_offline_sharing',
  'menu_device_sharing_methods',
  'menu_web_gallery_sharing_methods',
  'menu_bluetooth_methods',
  'menu_google_drive_dropbox',
  'menu_analytics',
  'menu_template_branding',
  'menu_app_branding',
  'menu_mirrorbooth',
  'menu_mirrorbooth_branding',
  'menu_experience_booth',
  'menu_web_gallery_branding',
  'menu_tools',
]

export function getMenuItems(preferences: Settings): MenuSection[] {
  const { eventData } = preferences
  if (!eventData?.length) return defaultFallbackMenu(preferences)
  return eventData
    .filter(({ detail }) => detail?.some(({ key }) => key === 'enabled'))
    .map(({ title = '', childs }) => ({
      title,
      opened: getMenuState(preferences, title),
      sectionItems: (childs ?? [])
        .filter(({ key }) => menuPages.includes(key))
        .map(({ title = '', key = '' }) => ({
          title,
          key,
          picture: key === 'menu_experience_booth' ? 'menu_mirrorbooth' : undefined,
        })),
    }))
    .filter(({ sectionItems }) => sectionItems.length)
}
