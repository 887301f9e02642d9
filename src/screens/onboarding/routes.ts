import type { Screens } from '../../shell/screens.ts'
import { Onboarding } from './Onboarding.tsx'

type OnboardingRoutes = {
  Onboarding: {
    /** Only the step with the permissions, which closes by going back. */
    fromSettings?: boolean
  }
}

declare module '../../shell/screens.ts' {
  interface Routes extends OnboardingRoutes {}
}

export default {
  Onboarding: { screen: Onboarding },
} satisfies Screens<OnboardingRoutes>
