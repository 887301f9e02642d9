import { useRef } from 'react'
import { now } from '../core/clock.ts'

/**
 * Keeps a double tap from doing something twice. The answered function runs the action and says true, unless another
 * action ran less than `milliseconds` ago. Buttons that must not follow each other share one guard.
 */
export function useTapGuard(milliseconds: number) {
  const busyUntil = useRef(Number.NEGATIVE_INFINITY)
  return (action: () => void, hold = milliseconds) => {
    if (now() < busyUntil.current) return false
    busyUntil.current = now() + hold
    action()
    return true
  }
}
