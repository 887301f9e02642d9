import type { Screens } from '../../app/screens.ts'

type OnboardingRoutes = {
  Onboarding: {
    /** Only the step with the permissions, which closes by going back. */
    fromSettings?: boolean
  }
}

declare module '../../app/screens.ts' {
  interface Routes extends OnboardingRoutes {}
}

export default {
  Onboarding: {},
} satisfies Screens<OnboardingRoutes>
