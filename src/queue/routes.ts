import type { Screens } from '../shell/screens.ts'
import { QueueScreen } from './screen/QueueScreen.tsx'

type QueueRoutes = {
  Queue: {
    /** Closing returns to the screen below, not to the main screen. */
    navBackOnClose?: boolean
  }
}

declare module '../shell/screens.ts' {
  interface Routes extends QueueRoutes {}
}

export default {
  Queue: { screen: QueueScreen },
} satisfies Screens<QueueRoutes>
