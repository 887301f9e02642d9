import type { Screens } from '../../shell/screens.ts'
import { Main } from './Main.tsx'
import { Menu } from './menu/Menu.tsx'

type MainRoutes = {
  Main: {
    /** No welcome notices: the guest or operator has been here before. */
    hideAlerts?: boolean
    openSettingsPage?: boolean
    refreshAlert?: boolean
    closeAlert?: boolean
    closeWithoutAlert?: boolean
  }
  Menu: {
    /** The title of the settings page from which the menu was opened. */
    activeMenuItem?: string
    fromSettings?: boolean
    highlightFavorite?: boolean
  }
}

declare module '../../shell/screens.ts' {
  interface Routes extends MainRoutes {}
}

export default {
  Main: { screen: Main, presentation: 'transparentModal', transition: 'fade' },
  Menu: { screen: Menu, presentation: 'transparentModal', transition: 'slideFromLeft' },
} satisfies Screens<MainRoutes>
