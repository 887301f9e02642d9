import type { ExperienceItem, ExperienceSessionData } from '../core/records.ts'
import type { Screens } from '../shell/screens.ts'
import { Game } from './box/Game.tsx'
import { GameCenter } from './box/GameCenter.tsx'
import { ExperienceChoice } from './experience/detail/ExperienceChoice.tsx'
import { ExperienceDetail } from './experience/detail/ExperienceDetail.tsx'

type BoothRoutes = {
  GameCenter: object
  Game: { url: string; gameTitle: string }
  ExperienceDetail: { item: ExperienceItem }
  /** Its record as it will be stored, without the answer. */
  ExperienceChoice: { item: ExperienceSessionData }
}

declare module '../shell/screens.ts' {
  interface Routes extends BoothRoutes {}
}

export default {
  GameCenter: { screen: GameCenter, transition: 'slideFromRight' },
  Game: { screen: Game, presentation: 'transparentModal', transition: 'bottomSheetRise' },
  ExperienceDetail: { screen: ExperienceDetail },
  ExperienceChoice: { screen: ExperienceChoice, transition: 'revealFromBottom' },
} satisfies Screens<BoothRoutes>
