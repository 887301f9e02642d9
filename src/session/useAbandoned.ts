import { ABANDONED, useIdle } from '../ui/touch/useIdle.ts'
import type { SessionRun } from './SessionRun.ts'

/** Ends a session in which nobody answers, unless something better can be done with it. */
export const useAbandoned = (session: SessionRun, action = () => session.onBack(true)) =>
  useIdle(true, ABANDONED, action)
