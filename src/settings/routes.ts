import type { Screens } from '../shell/screens.ts'
import type { TemplateFormat } from '../ui/page/TemplateFormats.tsx'
import { FavoritesScreen } from './favorites/FavoritesScreen.tsx'
import type { PageKey } from './registry.ts'
import { SettingsScreen } from './SettingsScreen.tsx'
import { SearchPage } from './search/SearchPage.tsx'

/** What a settings page is opened with. */
export type SettingsPageParams = {
  activePage: PageKey
  pageTitle?: string
  pageSection?: string
  /** Only the rows that match: the row with the key, or those that contain the title. */
  search?: { key?: string; title: string }
  activeTab?: string
  showHighlight?: boolean
  enableBack?: boolean
  fromFavoriteMenu?: boolean
  fromFavoriteSettings?: boolean
  template?: TemplateFormat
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

declare module '../shell/screens.ts' {
  interface Routes extends SettingsRoutes {}
}

export default {
  SettingsPage: { screen: SettingsScreen, transition: 'slideFromRight' },
  SettingsPageModalAnimation: { screen: SettingsScreen, transition: 'slideFromBottom' },
  Favorites: { screen: FavoritesScreen, transition: 'slideFromRight' },
  FavoritesFromLeft: { screen: FavoritesScreen, transition: 'slideFromLeft' },
  Search: { screen: SearchPage, transition: 'slideFromBottom' },
} satisfies Screens<SettingsRoutes>
