// What the header of the main screen shows.
import { customHeaderIcon, isTheme } from '../../../branding/themes/paths.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { Message } from '../../../i18n/i18n.ts'
import { ThemeColors } from '../../../ui/look/theme.ts'

type Settings = Pick<
  Preferences,
  | 'showHeader'
  | 'showSettings'
  | 'showGallery'
  | 'showLiveview'
  | 'collapseMenu'
  | 'onlineSyncMode'
  | 'drovanaStationMode'
  | 'mirrorBoothEnabled'
>

export function headerElements(settings: Settings) {
  const { showHeader, showSettings, showGallery, onlineSyncMode, drovanaStationMode, mirrorBoothEnabled } = settings
  // A mirror has no live picture to switch on: guests see themselves.
  const showLiveview = settings.showLiveview && !mirrorBoothEnabled
  const canFold = showGallery && showLiveview
  const open = settings.collapseMenu || !canFold
  return {
    /** Operators who hide everything still find the menu and the gallery in the corners. */
    invisibleButtons: !showHeader && !showSettings && !showGallery,
    bar: showSettings || showGallery || (!mirrorBoothEnabled && (showHeader || showLiveview)),
    settings: showSettings,
    text: showHeader,
    liveView: showLiveview && open && !onlineSyncMode && !drovanaStationMode,
    gallery: (showGallery && open) || mirrorBoothEnabled,
    arrow: canFold,
    open,
  }
}

type Mode = Pick<Preferences, 'isTestingEvent' | 'isDemoEvent' | 'onlineSyncMode' | 'drovanaStationMode' | 'eventID'>

/** The line under the event's name. */
export function headerMode({
  isTestingEvent,
  isDemoEvent,
  onlineSyncMode,
  drovanaStationMode,
  eventID,
}: Mode): Message {
  if (isTestingEvent && !isDemoEvent) return 'SETTINGS_TEST_EVENT'
  if (onlineSyncMode) return 'BTN_SHARING_STATION'
  if (drovanaStationMode) return 'SHARING_STATION_DROVANA'
  return { text: eventID ? `#${eventID}` : '' }
}

/** A mirror booth has a look of its own. An empty colour leaves the style's. */
export const headerColors = (preferences: Readonly<Preferences>) =>
  preferences.mirrorBoothEnabled
    ? {
        color: preferences.mirrorboothThemeColorHeaderText,
        background: preferences.mirrorboothThemeColorTopBackground,
      }
    : {
        color: preferences.appBrandingThemeColorHeaderText,
        background: preferences.appBrandingThemeColorTopBackground,
      }

/** The round buttons: each has its icon and colours, or a picture of the event in their place. */
export const headerButtons = {
  settings: {
    icon: 'settings',
    picture: 'buttonDesignSettings',
    background: 'appBrandingThemeColorHeaderButtonBgSettings',
    color: 'appBrandingThemeColorHeaderIconSettings',
  },
  gallery: {
    icon: 'gallery',
    picture: 'buttonDesignGallery',
    background: 'appBrandingThemeColorHeaderButtonBgGallery',
    color: 'appBrandingThemeColorHeaderIconGallery',
  },
  liveview_on: {
    icon: 'liveview_on',
    picture: 'buttonDesignLiveviewOn',
    background: 'appBrandingThemeColorHeaderButtonBgLiveview',
    color: 'appBrandingThemeColorHeaderIconLiveviewActive',
  },
  liveview_off: {
    icon: 'liveview_off',
    picture: 'buttonDesignLiveviewOff',
    background: 'appBrandingThemeColorHeaderButtonBgLiveview',
    color: 'appBrandingThemeColorHeaderIconLiveviewInactive',
  },
} as const

const mirrorButtons = {
  settings: {
    picture: 'mirrorboothButtonDesignSettings',
    background: 'mirrorboothThemeColorHeaderButtonBgSettings',
    color: 'mirrorboothThemeColorHeaderIconSettings',
  },
  gallery: {
    picture: 'mirrorboothButtonDesignGallery',
    background: 'mirrorboothThemeColorHeaderButtonBgGallery',
    color: 'mirrorboothThemeColorHeaderIconGallery',
  },
} as const

export type HeaderButton = keyof typeof headerButtons

/** What the event's branding says of a button, whose picture may be missing. Without a colour the style's own holds. */
export function headerButtonLook(
  button: HeaderButton,
  preferences: Readonly<Preferences>,
  missing?: string,
): { picture?: string; color?: string; background?: string } {
  if (preferences.mirrorBoothEnabled && (button === 'settings' || button === 'gallery')) {
    const { picture, color, background } = mirrorButtons[button]
    const own = preferences[picture]
    return own && own !== missing
      ? { picture: own }
      : { color: preferences[color], background: preferences[background] }
  }
  const fields = headerButtons[button]
  const theme = preferences.appBrandingAppThemesLanding
  const picture = preferences[fields.picture] || (isTheme(theme) && customHeaderIcon(theme, button))
  if (picture && picture !== missing) return { picture }

  const { [fields.color]: color, [fields.background]: background } = preferences
  // Where nobody chose a colour, the icon that means "on" would be white on white.
  const isUnseen =
    button === 'liveview_on' &&
    (!color || /^#f{6}$/i.test(color)) &&
    background === ThemeColors.main_header_nav_button_bg_liveview
  return { color, background: isUnseen ? undefined : background }
}
