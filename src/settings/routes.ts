import type { Screens } from '../app/screens.ts'

/** What a settings page is opened with. */
export type SettingsPageParams = {
  /** A page key, or for some pages the page's title in the interface language. */
  activePage: string
  pageTitle?: string
  pageSection?: string
  /** Only the rows that match: the row with the key, or those that contain the title. */
  search?: { key?: string; title: string }
  activeTab?: string
  showHighlight?: boolean
  enableBack?: boolean
  fromFavoriteMenu?: boolean
  fromFavoriteSettings?: boolean
  template?: string
  items?: unknown
  /** A rendered preview of the video effects waits to be played. */
  previewEffect?: boolean
}

type SettingsRoutes = {
  SettingsPage: SettingsPageParams
  SettingsPageModalAnimation: SettingsPageParams
  Favorites: object
  FavoritesFromLeft: object
  Search: object
}

declare module '../app/screens.ts' {
  interface Routes extends SettingsRoutes {}
}

export default {
  SettingsPage: { transition: 'slideFromRight' },
  SettingsPageModalAnimation: { transition: 'slideFromBottom' },
  Favorites: { transition: 'slideFromRight' },
  FavoritesFromLeft: { transition: 'slideFromLeft' },
  Search: { transition: 'slideFromBottom' },
} satisfies Screens<SettingsRoutes>
