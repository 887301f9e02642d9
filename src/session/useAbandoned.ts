import { useIdle } from '../ui/useIdle.ts'
import type { SessionRun } from './SessionRun.ts'

/** Guests who touch nothing for so long have walked away, and the next ones would find their session. */
export const ABANDONED = 60_000

/** Ends a session in which nobody answers, unless something better can be done with it. */
export const useAbandoned = (session: SessionRun, action = () => session.onBack(true)) =>
  useIdle(true, ABANDONED, action)
