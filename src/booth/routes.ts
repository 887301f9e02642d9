import type { Screens } from '../shell/screens.ts'

type BoothRoutes = {
  GameCenter: object
  Game: { url: string; gameTitle: string }
  ExperienceDetail: { item: unknown }
  ExperienceChoice: { item: unknown }
}

declare module '../shell/screens.ts' {
  interface Routes extends BoothRoutes {}
}

export default {
  GameCenter: { transition: 'slideFromRight' },
  Game: { presentation: 'transparentModal', transition: 'bottomSheetRise' },
  ExperienceDetail: { presentation: 'transparentModal', transition: 'fade' },
  ExperienceChoice: { presentation: 'transparentModal', transition: 'revealFromBottom' },
} satisfies Screens<BoothRoutes>
