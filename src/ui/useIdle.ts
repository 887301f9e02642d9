import { useEffect, useEffectEvent } from 'react'
import { after } from '../core/clock.ts'

/** Guests who touch nothing for so long have walked away, and the next ones would find what they left. */
export const ABANDONED = 60_000

/** Acts when nobody has touched the booth for so long, as long as `watching` is set. */
export function useIdle(watching: boolean, milliseconds: number, action: () => void) {
  const act = useEffectEvent(action)
  useEffect(() => {
    if (!watching) return
    let stop = after(milliseconds, () => act())
    const restart = () => {
      stop()
      stop = after(milliseconds, () => act())
    }
    const touches = ['pointerdown', 'keydown'] as const
    for (const touch of touches) window.addEventListener(touch, restart)
    return () => {
      stop()
      for (const touch of touches) window.removeEventListener(touch, restart)
    }
  }, [watching, milliseconds])
}
