// The pages that choose a theme: a table for each, and what their tick writes.
import { downloadMirrorBoothFiles, getMirrorBoothFiles } from '../../booth/mirror/packs.ts'
import { pictureMB } from '../../booth/mirror/paths.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { SettingChange } from '../../event/sync/applyChanges.ts'
import { homeScenes } from '../../ui/media/scenes.ts'
import type { Example } from '../preview/UIExample.tsx'
import { getAllThemes, type ThemePackEntry, unzipThemes } from './pack.ts'
import { background, isTheme, themeKey } from './paths.ts'

type ThemeField =
  | 'appBrandingAppThemesLanding'
  | 'appBrandingAppThemesThankYou'
  | 'appBrandingAppThemesCountdown'
  | 'appBrandingAppThemesSharing'
  | 'mirrorboothAppThemesLanding'

export type ThemePack = {
  /** The themes on this device. */
  list: () => Promise<readonly ThemePackEntry[]>
  /** Brings the latest ones. Whoever asks meanwhile waits for the same. */
  renew: () => Promise<unknown>
  /** What tells a theme from the others; without one, the built-in look. The file may be missing. */
  picture: (theme: string) => string
}

export type ThemeTable = {
  /**
   * The settings that one choice sets, in this order, with their fields. Home, thanks and countdown follow the first three,
   * or all the only one.
   */
  settings: { readonly [key: string]: ThemeField }
  /** What is written for the built-in look. */
  builtIn: '' | 'default'
  pack: ThemePack
  /** The guests' screens are those of a booth with these. */
  booth?: Example['settings']
}

/** An archive that can't be unpacked stays among them. */
const listMirrorThemes = async () =>
  (await getMirrorBoothFiles())
    .filter(({ name, isFolder }) => isFolder && name !== '__MACOSX')
    .map(({ name }) => ({ title: name }))

export const themePages = {
  app_branding_app_themes: {
    settings: {
      app_branding_app_themes_landing: 'appBrandingAppThemesLanding',
      app_branding_app_themes_thank_you: 'appBrandingAppThemesThankYou',
      app_branding_app_themes_countdown: 'appBrandingAppThemesCountdown',
      app_branding_app_themes_sharing: 'appBrandingAppThemesSharing',
    },
    builtIn: '',
    pack: {
      list: getAllThemes,
      renew: unzipThemes,
      picture: (theme) => (theme ? background(theme, false, false) : homeScenes.tablet),
    },
  },
  mirrorbooth_app_themes: {
    settings: { mirrorbooth_app_themes_landing: 'mirrorboothAppThemesLanding' },
    builtIn: 'default',
    pack: {
      list: listMirrorThemes,
      renew: downloadMirrorBoothFiles,
      picture: pictureMB,
    },
    booth: { mirrorBoothEnabled: true },
  },
} satisfies Record<string, ThemeTable>

/** What is written when this theme was chosen; without a choice, what is stored. */
export const toChanges = (
  { settings, builtIn }: ThemeTable,
  stored: Readonly<Preferences>,
  chosen?: string,
): SettingChange[] =>
  Object.entries(settings).map(([key, field]) => {
    const theme = chosen ?? stored[field]
    return { key, val: isTheme(theme) ? themeKey(theme) : builtIn }
  })

/** The preferences name a theme in several ways: with blanks or without, and older ones without apostrophes. */
const plain = (theme: string) => theme.toLowerCase().replace(/['’]/g, '').replace(/[ -]/g, '_')

/** Whether the preferences mean the theme of this title. The built-in look has none. */
export const isSameTheme = (title: string, theme?: string | null) =>
  plain(title) === (isTheme(theme) ? plain(theme) : '')
