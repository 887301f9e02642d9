import { type PointerEvent, useRef } from 'react'

/** How far one finger goes to the side, at least. */
const SHORTEST = 60

/** Tells when one finger has gone to the side. The answer belongs on the element that it touches. */
export function useSwipe(onSwipe: (direction: 'left' | 'right') => void) {
  const start = useRef<{ x: number; y: number }>(undefined)
  return {
    onPointerDown({ isPrimary, clientX, clientY, target }: PointerEvent) {
      // Two fingers zoom, and sliders follow theirs.
      const counts = isPrimary && !(target as Element).closest('[data-drag]')
      start.current = counts ? { x: clientX, y: clientY } : undefined
    },
    onPointerUp({ clientX, clientY }: PointerEvent) {
      const from = start.current
      start.current = undefined
      if (!from) return
      const [x, y] = [clientX - from.x, clientY - from.y]
      if (Math.abs(x) >= SHORTEST && Math.abs(x) > 2 * Math.abs(y)) onSwipe(x < 0 ? 'left' : 'right')
    },
  }
}
