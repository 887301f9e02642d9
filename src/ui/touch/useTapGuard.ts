import { useRef } from 'react'
import { now } from '../../core/clock.ts'

export type TapGuard = (action: () => void, hold?: number) => boolean

/**
 * Keeps a double tap from doing something twice. The answered function runs the action and says true, unless another
 * action ran less than `milliseconds` ago; `hold` is another time for this action. Buttons that must not follow each
 * other share one guard.
 */
export function useTapGuard(milliseconds: number): TapGuard {
  const busyUntil = useRef(Number.NEGATIVE_INFINITY)
  return (action: () => void, hold = milliseconds) => {
    if (now() < busyUntil.current) return false
    busyUntil.current = now() + hold
    action()
    return true
  }
}
