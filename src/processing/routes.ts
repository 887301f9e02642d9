import type { Screens } from '../app/screens.ts'
import { Process } from './waiting/Process.tsx'

type ProcessingRoutes = {
  /** `startProcessing` opens this screen and gives the run its id. */
  Process: { run: number }
}

declare module '../app/screens.ts' {
  interface Routes extends ProcessingRoutes {}
}

export default {
  Process: { screen: Process, presentation: 'transparentModal' },
} satisfies Screens<ProcessingRoutes>
