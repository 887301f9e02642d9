import type { Screens } from '../shell/screens.ts'
import { Process } from './waiting/Process.tsx'

type ProcessingRoutes = {
  /** `startProcessing` opens this screen and gives the run its id. */
  Process: { run: number }
}

declare module '../shell/screens.ts' {
  interface Routes extends ProcessingRoutes {}
}

export default {
  Process: { screen: Process, presentation: 'transparentModal' },
} satisfies Screens<ProcessingRoutes>
