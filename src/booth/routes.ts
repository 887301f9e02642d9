/*
 * Adds the booths' screens to the shell: the params of each route are merged into its `Routes`
 * interface, and the same type checks the table of screens and transitions.
 */
import type { Screens } from '../shell/screens.ts'
import { Game } from './box/Game.tsx'
import { GameCenter } from './box/GameCenter.tsx'

type BoothRoutes = {
  GameCenter: object
  Game: { url: string; gameTitle: string }
  /**
   * `item` is unknown, so whoever reads it must narrow it first.
   */
  ExperienceDetail: { item: unknown }
  ExperienceChoice: { item: unknown }
}

declare module '../shell/screens.ts' {
  interface Routes extends BoothRoutes {}
}

export default {
  GameCenter: { screen: GameCenter, transition: 'slideFromRight' },
  Game: { screen: Game, presentation: 'transparentModal', transition: 'bottomSheetRise' },
  ExperienceDetail: { presentation: 'transparentModal', transition: 'fade' },
  ExperienceChoice: { presentation: 'transparentModal', transition: 'revealFromBottom' },
} satisfies Screens<BoothRoutes>
