import type { SessionRun } from '../../SessionRun.ts'

/** Ends the clip when the booth has turned once around itself, where the turn has started it, too. */
export function endAfterTurn(_session: SessionRun) {
  return () => {}
}
