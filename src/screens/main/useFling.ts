import { type PointerEvent, useRef } from 'react'

/** Pixels, and milliseconds. */
const FAR = 80
const LONGEST = 500

/** Handlers for an area that a finger can fling to the right. Its style must leave the touches to the page. */
export function useFling(onFling: () => void) {
  const start = useRef<{ x: number; y: number; time: number }>(undefined)
  return {
    onPointerDown({ isPrimary, clientX: x, clientY: y, timeStamp: time }: PointerEvent) {
      start.current = isPrimary ? { x, y, time } : undefined
    },
    onPointerUp({ clientX, clientY, timeStamp }: PointerEvent) {
      const from = start.current
      start.current = undefined
      if (!from || timeStamp - from.time > LONGEST) return
      const right = clientX - from.x
      if (right > FAR && right > 2 * Math.abs(clientY - from.y)) onFling()
    },
  }
}
