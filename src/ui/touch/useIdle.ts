import { useEffect, useEffectEvent } from 'react'
import { after, every, ofDevice } from '../../core/clock.ts'
import { createListeners } from '../../core/listeners.ts'
import { wasTouched } from '../../platform/browser/touches.ts'

/** Guests who touch nothing for so long have walked away, and the next ones would find what they left. */
export const ABANDONED = 60_000
/** So long an operator's page waits. */
export const FORGOTTEN = 5 * ABANDONED

const signs = createListeners()

/** For who knows that somebody is there, though they touch nothing. It counts as a touch. */
export const tellPresence = () => signs.tell()

/** For who shows another page in a frame: touches there never get out. The browser only tells that there was one lately. */
export const useTouchesInFrame = () => useEffect(() => every(ofDevice(2000), () => wasTouched() && tellPresence()), [])

/** Calls the listener whenever somebody touches the booth. Answers the function that ends it. */
export function onTouch(listener: () => void) {
  const touches = ['pointerdown', 'keydown'] as const
  for (const touch of touches) window.addEventListener(touch, listener)
  const stopListening = signs.add(listener)
  return () => {
    stopListening()
    for (const touch of touches) window.removeEventListener(touch, listener)
  }
}

/** Begins a wait, and anew with each touch. Answers the function that ends it. */
export function waitFromLastTouch(begin: () => () => void) {
  let stop = begin()
  const stopListening = onTouch(() => {
    stop()
    stop = begin()
  })
  return () => {
    stop()
    stopListening()
  }
}

/** Acts when nobody has touched the booth for so long, as long as `watching` is set. */
export function useIdle(watching: boolean, milliseconds: number, action: () => void) {
  const act = useEffectEvent(action)
  useEffect(
    () => (watching ? waitFromLastTouch(() => after(ofDevice(milliseconds), () => act())) : undefined),
    [watching, milliseconds],
  )
}
