import type { Screens } from '../app/screens.ts'
import type { ProcessParams } from '../session/start.ts'

type ProcessingRoutes = {
  Process: ProcessParams
}

declare module '../app/screens.ts' {
  interface Routes extends ProcessingRoutes {}
}

export default {
  Process: {},
} satisfies Screens<ProcessingRoutes>
