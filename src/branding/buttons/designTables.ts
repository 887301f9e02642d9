// The buttons that a picture of the event's can take the place of: a table for each page that changes some.
import type { TextKey } from '../../i18n/i18n.ts'
import type { SessionNavItem } from '../../screens/main/chooser/sessions.ts'
import type { HeaderButton } from '../../screens/main/header/headerRules.ts'
import type { Example } from '../preview/UIExample.tsx'
import { wholeHeader } from '../preview/wholeHeader.ts'

export type Button = SessionNavItem['key'] | HeaderButton

export type DesignTable = {
  /** In the order of the upload sheet. */
  designs: readonly {
    /** The setting that holds the design. */
    key: string
    button: Button
    /** Ends the names of its files. */
    mark: string
  }[]
  /** Below the title of that sheet. */
  subtitle: TextKey
  /** The panel's groups of buttons. */
  groups: readonly (readonly Button[])[]
  /** The settings in the order in which a reset clears them, where it isn't the sheet's. */
  cleared?: readonly string[]
  /** Whose buttons they are: what the small screen and the panel draw them with. */
  settings?: Example['settings']
}

export const designTables = {
  app_branding_button_designs: {
    designs: [
      { key: 'button_design_photo_ai', button: 'photo_ai', mark: 'photo_ai' },
      { key: 'button_design_photo', button: 'photo', mark: 'photo' },
      { key: 'button_design_video', button: 'video', mark: 'video' },
      { key: 'button_design_slomo', button: 'slomo', mark: 'slomo' },
      { key: 'button_design_gif', button: 'animatedvideogif', mark: 'animatedgif' },
      { key: 'button_design_boomerang', button: 'boomerang', mark: 'boomerang' },
    ],
    subtitle: 'SETTINGS_APP_BRANDING_UPLOAD_BUTTON_DESIGNS_SUBTITLE',
    groups: [['photo_ai', 'photo', 'slomo', 'animatedvideogif', 'video', 'boomerang']],
  },
  app_branding_header_button_designs: {
    designs: [
      { key: 'button_design_settings', button: 'settings', mark: 'settings' },
      { key: 'button_design_liveview_on', button: 'liveview_on', mark: 'liveview_on' },
      { key: 'button_design_liveview_off', button: 'liveview_off', mark: 'liveview_off' },
      { key: 'button_design_gallery', button: 'gallery', mark: 'gallery' },
    ],
    subtitle: 'SETTINGS_APP_BRANDING_UPLOAD_BUTTON_DESIGNS_SUBTITLE_ALT',
    groups: [['settings'], ['liveview_on', 'liveview_off'], ['gallery']],
    cleared: [
      'button_design_settings',
      'button_design_gallery',
      'button_design_liveview_on',
      'button_design_liveview_off',
    ],
    settings: wholeHeader,
  },
  mirrorbooth_button_designs: {
    designs: [
      { key: 'mirrorbooth_design_photo_ai', button: 'photo_ai', mark: 'mb-photo_ai' },
      { key: 'mirrorbooth_button_design_photo', button: 'photo', mark: 'mb-photo' },
      { key: 'mirrorbooth_button_design_video', button: 'video', mark: 'mb-video' },
      { key: 'mirrorbooth_button_design_slomo', button: 'slomo', mark: 'mb-slomo' },
      { key: 'mirrorbooth_button_design_gif', button: 'animatedvideogif', mark: 'mb-animatedgif' },
      { key: 'mirrorbooth_button_design_boomerang', button: 'boomerang', mark: 'mb-boomerang' },
    ],
    subtitle: 'SETTINGS_APP_BRANDING_UPLOAD_BUTTON_DESIGNS_SUBTITLE',
    groups: [['photo_ai', 'photo', 'slomo', 'animatedvideogif', 'video', 'boomerang']],
    settings: { mirrorBoothEnabled: true },
  },
  mirrorbooth_header_button_designs: {
    designs: [
      { key: 'mirrorbooth_button_design_settings', button: 'settings', mark: 'settings' },
      { key: 'mirrorbooth_button_design_gallery', button: 'gallery', mark: 'gallery' },
    ],
    subtitle: 'SETTINGS_APP_BRANDING_UPLOAD_BUTTON_DESIGNS_SUBTITLE_ALT',
    groups: [['settings'], ['gallery']],
    settings: { ...wholeHeader, mirrorBoothEnabled: true },
  },
} satisfies Record<string, DesignTable>
