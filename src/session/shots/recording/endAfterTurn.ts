import { readPreferences } from '../../../core/preferences.ts'
import { getTurn, startCompass } from '../../../platform/devices/compass.ts'
import type { SessionRun } from '../../SessionRun.ts'
import { endsWithTurn } from './recording.ts'

/** Ends the clip when the booth has turned once around itself, where the turn has started it, too. */
export function endAfterTurn(session: SessionRun) {
  if (!endsWithTurn(readPreferences())) return () => {}
  const isFullTurn = followTurn()
  return startCompass((heading) => isFullTurn(heading) && session.answer('recording'))
}

/** Takes one heading after the other, and answers whether the turn is full: either way round, wherever it began. */
export function followTurn() {
  let last: number | undefined
  let turned = 0
  return (heading: number) => {
    turned += getTurn(last ?? heading, heading)
    last = heading
    return Math.abs(turned) >= 360
  }
}
