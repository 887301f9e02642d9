import { useEffect, useEffectEvent } from 'react'

const beginnings = ['pointerdown', 'keydown'] as const
/** What comes of a touch or key press after its beginning. */
const rest = ['mousedown', 'pointerup', 'mouseup', 'keyup', 'contextmenu', 'click'] as const

function lose(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}

/** Acts at the first touch or key press while `asleep`. It does nothing else: its click is lost on the button below. */
export function useWake(asleep: boolean, action: () => void) {
  const wake = useEffectEvent(action)
  useEffect(() => {
    if (!asleep) return
    const waking = new AbortController()
    for (const type of beginnings) {
      const begin = (event: Event) => {
        waking.abort()
        lose(event)
        loseRest()
        wake()
      }
      window.addEventListener(type, begin, { capture: true, signal: waking.signal })
    }
    return () => waking.abort()
  }, [asleep])
}

/** Up to the click, or the next touch where none comes. */
function loseRest() {
  const end = new AbortController()
  const options = { capture: true, signal: end.signal }
  for (const type of rest) {
    const next = (event: Event) => {
      lose(event)
      if (type === 'click') end.abort()
    }
    window.addEventListener(type, next, options)
  }
  for (const type of beginnings) window.addEventListener(type, () => end.abort(), options)
}
