import { type PointerEvent, useEffect, useEffectEvent, useRef } from 'react'
import { after, every } from '../../core/clock.ts'

/** A finger that stays on a key for so long wants more of it. */
const HOLD = 500
const REPEAT = 50

/** After these the finger is gone. A page that has lost the focus isn't told. */
const ends = ['pointerup', 'pointercancel', 'blur'] as const

/** The events of a key that acts as soon as a finger comes down, and goes on until it leaves the key. */
export function useHeldKey(onPress: () => void, repeats = true) {
  const stop = useRef(() => {})
  const release = () => stop.current()
  const act = useEffectEvent(onPress)
  useEffect(() => {
    const end = () => stop.current()
    for (const name of ends) window.addEventListener(name, end)
    return () => {
      for (const name of ends) window.removeEventListener(name, end)
      end()
    }
  }, [])

  function press({ currentTarget: key, pointerId }: PointerEvent) {
    release()
    // Else the key would keep a finger that has slipped away.
    if (key.hasPointerCapture(pointerId)) key.releasePointerCapture(pointerId)
    onPress()
    if (!repeats) return
    stop.current = after(HOLD, () => {
      // Another screen may have come over it.
      stop.current = every(REPEAT, () => (key.closest('[inert]') ? release() : act()))
    })
  }

  return { onPointerDown: press, onPointerLeave: release }
}
