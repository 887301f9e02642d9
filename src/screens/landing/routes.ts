import type { Screens } from '../../app/screens.ts'
import { LandingScreen } from './LandingScreen.tsx'
import { Tutorials } from './tutorials/Tutorials.tsx'

type LandingRoutes = {
  Landingscreen: object
  Tutorials: object
}

declare module '../../app/screens.ts' {
  interface Routes extends LandingRoutes {}
}

export default {
  Landingscreen: { screen: LandingScreen },
  Tutorials: { screen: Tutorials, transition: 'slideFromRight' },
} satisfies Screens<LandingRoutes>
