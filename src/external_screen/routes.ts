/*
 * Adds the route ExternalProcess, with the number of its run, to the shared route types, and names
 * its view.
 */
import type { Screens } from '../shell/screens.ts'
import { ExternalProcessView } from './processing/ExternalProcessView.tsx'

type TelevisionRoutes = {
  /** Over the processing with this id. */
  ExternalProcess: { run: number }
}

declare module '../shell/screens.ts' {
  interface Routes extends TelevisionRoutes {}
}

export default {
  ExternalProcess: { screen: ExternalProcessView },
} satisfies Screens<TelevisionRoutes>
