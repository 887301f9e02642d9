import type { Screens } from '../app/screens.ts'

type QueueRoutes = {
  Queue: {
    /** Closing returns to the screen below, not to the main screen. */
    navBackOnClose?: boolean
  }
}

declare module '../app/screens.ts' {
  interface Routes extends QueueRoutes {}
}

export default {
  Queue: {},
} satisfies Screens<QueueRoutes>
