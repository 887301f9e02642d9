import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'
import { after, ofDevice } from '../../core/clock.ts'

/** Milliseconds. A finger that stays longer doesn't mean to tap. */
const HOLD = 500
/** In points: one that stays is never quite still. */
const STILL = 10

/** Handlers for a button that does something else when a finger stays on it. */
export function useHold(onHold?: () => void) {
  const press = useRef({ x: 0, y: 0, stop: () => {} })
  const end = () => press.current.stop()
  useEffect(() => () => press.current.stop(), [])
  if (!onHold) return {}

  return {
    onPointerDown({ clientX: x, clientY: y }: PointerEvent) {
      end()
      const stop = after(ofDevice(HOLD), () => {
        dropLift()
        onHold()
      })
      press.current = { x, y, stop }
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - press.current.x, clientY - press.current.y) > STILL) end()
    },
    onPointerUp: end,
    // The finger scrolls.
    onPointerCancel: end,
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  }
}

/** Lifting the finger presses whatever has come up under it. */
function dropLift() {
  const lifted = new AbortController()
  const options = { capture: true, signal: lifted.signal }
  function drop(event: Event) {
    // Keys press buttons too.
    if ((event as UIEvent).detail === 0) return
    lifted.abort()
    event.preventDefault()
    event.stopPropagation()
  }
  window.addEventListener('click', drop, options)
  window.addEventListener('pointerdown', () => lifted.abort(), options)
}
