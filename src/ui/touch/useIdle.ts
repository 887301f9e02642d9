import { useEffect, useEffectEvent } from 'react'
import { after, every, ofDevice } from '../../core/clock.ts'
import { createListeners } from '../../core/listeners.ts'
import { wasTouched } from '../../platform/browser/touches.ts'

/** Guests who touch nothing for so long have walked away, and the next ones would find what they left. */
export const ABANDONED = 60_000
/** So long an operator's page waits. */
export const FORGOTTEN = 5 * ABANDONED

const inFrames = createListeners()

/** For who shows another page in a frame: touches there never get out. The browser only tells that there was one lately. */
export const useTouchesInFrame = () => useEffect(() => every(ofDevice(2000), () => wasTouched() && inFrames.tell()), [])

/** Calls the listener whenever somebody touches the booth. Answers the function that ends it. */
export function onTouch(listener: () => void) {
  const touches = ['pointerdown', 'keydown'] as const
  for (const touch of touches) window.addEventListener(touch, listener)
  const stopListening = inFrames.add(listener)
  return () => {
    stopListening()
    for (const touch of touches) window.removeEventListener(touch, listener)
  }
}

/** Acts when nobody has touched the booth for so long, as long as `watching` is set. */
export function useIdle(watching: boolean, milliseconds: number, action: () => void) {
  const act = useEffectEvent(action)
  useEffect(() => {
    if (!watching) return
    let stop = after(ofDevice(milliseconds), () => act())
    const stopListening = onTouch(() => {
      stop()
      stop = after(ofDevice(milliseconds), () => act())
    })
    return () => {
      stop()
      stopListening()
    }
  }, [watching, milliseconds])
}
