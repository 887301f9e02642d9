/*
 * Registers two screens under their route names, and merges the same names into the shared Routes
 * interface so that typed navigation accepts them.
 */
import type { Screens } from '../../shell/screens.ts'
import { LandingScreen } from './LandingScreen.tsx'
import { Tutorials } from './tutorials/Tutorials.tsx'

type LandingRoutes = {
  Landingscreen: object
  Tutorials: object
}

declare module '../../shell/screens.ts' {
  interface Routes extends LandingRoutes {}
}

export default {
  Landingscreen: { screen: LandingScreen },
  Tutorials: { screen: Tutorials, transition: 'slideFromRight' },
} satisfies Screens<LandingRoutes>
