// What operators can colour on the guests' screens: a table for each page.
import type { Preferences } from '../../core/preferences.ts'
import type changes from '../../event/changes.json'
import type { TextKey } from '../../i18n/i18n.ts'
import type { IconName } from '../../ui/Icon.tsx'
import { wholeHeader } from '../preview/wholeHeader.ts'

/** A setting that holds a colour. An empty text gives it the theme's. */
export type ColorKey = keyof typeof changes.colors

/** A colour to change. */
export type Target = {
  key: ColorKey
  /** Of the page meanwhile. */
  title: TextKey
  /** Without one, the page's own title stands there. */
  subtitle?: TextKey
  /** What the picker's header calls it, unless it is the title. */
  inPicker?: TextKey
  /** What guests must have set to see it. */
  settings?: Partial<Preferences>
}

type Look = { label: TextKey; icon: IconName; disc?: 'full' | 'line' }

/** What the page can show in place of its first choices: an editor, or further choices. */
export type Level = Look & (Target | { choices: readonly Choice[] })

/** Some ask in a sheet which of several is meant. */
export type Choice = Level | (Look & { asks: TextKey; options: readonly Choice[] })

export type ColorTable = {
  /** Above the choices. */
  title: TextKey
  choices: readonly Choice[]
  /** Of the sheet that resets the colours. Without one, the page's own title stands there. */
  resetTitle?: TextKey
  /** What that clears, in this order. */
  reset: readonly ColorKey[]
  enableFavorite?: boolean
  /** What the small screen shows besides, whatever is stored. */
  settings?: Partial<Preferences>
  /** The picker's title says what is coloured, and the line below has the colour's code. */
  pickerShowsCode?: boolean
  /** Translucent colours let the panel through, not squares. */
  seeThrough?: boolean
}

const settings = { ...wholeHeader, liveviewBg: false }

const ofButton = (title: TextKey, label: TextKey, icon: IconName, key: ColorKey): Choice & Target => ({
  label,
  icon,
  key,
  title,
  subtitle: label,
  inPicker: 'SETTINGS_APP_BRANDING_BUTTON_BLOCK',
})
const background = 'SETTINGS_APP_BRANDING_BUTTON_BACKGROUND'
const iconColor = 'SETTINGS_APP_BRANDING_ICON_COLOR'
const whichButton = 'SETTINGS_APP_BRANDING_BUTTON_BACKGROUND_CHANGE'

/** What can be coloured in the header. A mirror's has no live view. */
function header(
  page: 'app_branding_theme_color' | 'mirrorbooth_theme_color',
  liveview?: Record<'background' | 'icon', Choice>,
): Choice {
  return {
    label: 'SETTINGS_APP_BRANDING_TOP_MENU_BAR',
    icon: 'top_bar',
    choices: [
      {
        label: 'SETTINGS_APP_BRANDING_TEXT_COLOR',
        icon: 'text',
        key: `${page}_header_text`,
        title: 'SETTINGS_APP_BRANDING_TEXT_COLOR_CHANGE',
        subtitle: 'SETTINGS_APP_BRANDING_TOP_MENU_BAR',
      },
      {
        label: 'SETTINGS_APP_BRANDING_MENU_BG',
        icon: 'top_bar',
        key: `${page}_top_background`,
        title: 'SETTINGS_APP_BRANDING_CHANGE_MENU_BG',
        subtitle: 'SETTINGS_APP_BRANDING_TOP_MENU_BAR',
      },
      {
        label: background,
        icon: 'settings',
        disc: 'full',
        asks: whichButton,
        options: [
          ofButton(background, 'MENU_SETTINGS', 'settings', `${page}_header_button_bg_settings`),
          ...(liveview ? [liveview.background] : []),
          ofButton(background, 'MENU_GALLERY', 'gallery', `${page}_header_button_bg_gallery`),
        ],
      },
      {
        label: iconColor,
        icon: 'settings',
        disc: 'line',
        asks: whichButton,
        options: [
          ofButton(iconColor, 'MENU_SETTINGS', 'settings', `${page}_header_icon_settings`),
          ...(liveview ? [liveview.icon] : []),
          ofButton(iconColor, 'MENU_GALLERY', 'gallery', `${page}_header_icon_gallery`),
        ],
      },
    ],
  }
}

const liveview = {
  background: ofButton(
    background,
    'MENU_LIVEVIEW',
    'liveview_off',
    'app_branding_theme_color_header_button_bg_liveview',
  ),
  icon: {
    label: 'MENU_LIVEVIEW',
    icon: 'liveview_off',
    asks: whichButton,
    options: [
      {
        ...ofButton(
          iconColor,
          'MENU_LIVEVIEW_ACTIVE_ICON',
          'liveview_on',
          'app_branding_theme_color_header_icon_liveview_active',
        ),
        settings: { liveviewBg: true },
      },
      ofButton(
        iconColor,
        'MENU_LIVEVIEW_INACTIVE_ICON',
        'liveview_off',
        'app_branding_theme_color_header_icon_liveview_inactive',
      ),
    ],
  },
} satisfies Record<string, Choice>

export const colorTables = {
  app_branding_theme_color: {
    title: 'SETTINGS_APP_BRANDING_THEME_COLORS_TITLE',
    enableFavorite: true,
    settings,
    choices: [
      header('app_branding_theme_color', liveview),
      {
        label: 'SETTINGS_APP_BRANDING_BUTTON_BLOCK',
        icon: 'bottom_bar',
        key: 'app_branding_theme_color_button_background',
        title: 'SETTINGS_APP_BRANDING_CHANGE_MENU_BG',
        subtitle: 'SETTINGS_APP_BRANDING_BUTTON_BLOCK',
        inPicker: 'SETTINGS_APP_BRANDING_BUTTON_BLOCK',
      },
    ],
    resetTitle: 'SETTINGS_APP_BRANDING_MANAGE_COLORS',
    reset: [
      'app_branding_theme_color_top_background',
      'app_branding_theme_color_header_text',
      'app_branding_theme_color_button_background',
      'app_branding_theme_color_header_button_bg_settings',
      'app_branding_theme_color_header_button_bg_gallery',
      'app_branding_theme_color_header_button_bg_liveview',
      'app_branding_theme_color_header_icon_settings',
      'app_branding_theme_color_header_icon_gallery',
      'app_branding_theme_color_header_icon_liveview_active',
      'app_branding_theme_color_header_icon_liveview_inactive',
      'app_branding_button_color_button',
      'app_branding_button_color_text',
    ],
  },
  app_branding_buttons_text_fonts: {
    title: 'SETTINGS_APP_BRANDING_BUTTONS_CHANGE_TITLE',
    settings,
    choices: [
      {
        label: 'BUTTON',
        icon: 'photo',
        disc: 'full',
        key: 'app_branding_button_color_button',
        title: 'SETTINGS_APP_BRANDING_BUTTONS_CHANGE_COLOR',
      },
      {
        label: 'TEXT',
        icon: 'text',
        key: 'app_branding_button_color_text',
        title: 'SETTINGS_APP_BRANDING_BUTTONS_CHANGE_TEXT',
      },
    ],
    reset: ['app_branding_button_color_button', 'app_branding_button_color_text'],
  },
  mirrorbooth_theme_color: {
    title: 'SETTINGS_APP_BRANDING_THEME_COLORS_TITLE',
    enableFavorite: true,
    settings: { mirrorBoothEnabled: true },
    choices: [header('mirrorbooth_theme_color')],
    resetTitle: 'SETTINGS_APP_BRANDING_MANAGE_COLORS',
    reset: [
      'mirrorbooth_theme_color_top_background',
      'mirrorbooth_theme_color_header_text',
      'mirrorbooth_theme_color_header_button_bg_settings',
      'mirrorbooth_theme_color_header_button_bg_gallery',
      'mirrorbooth_theme_color_header_icon_settings',
      'mirrorbooth_theme_color_header_icon_gallery',
    ],
    pickerShowsCode: true,
    seeThrough: true,
  },
} satisfies Record<string, ColorTable>
