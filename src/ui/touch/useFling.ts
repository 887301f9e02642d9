import { type PointerEvent, useRef } from 'react'

/** Pixels, and milliseconds. */
const FAR = 80
const LONGEST = 500

/** Handlers for an area that a finger can fling aside. Its style must leave the touches to the page. */
export function useFling(onRight: () => void, onLeft?: () => void) {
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
      if (Math.abs(right) <= Math.max(FAR, 2 * Math.abs(clientY - from.y))) return
      if (right > 0) onRight()
      else onLeft?.()
    },
  }
}
