import type { Screens } from '../../app/screens.ts'

type LandingRoutes = {
  Landingscreen: object
  Tutorials: object
}

declare module '../../app/screens.ts' {
  interface Routes extends LandingRoutes {}
}

export default {
  Landingscreen: {},
  Tutorials: { transition: 'slideFromRight' },
} satisfies Screens<LandingRoutes>
