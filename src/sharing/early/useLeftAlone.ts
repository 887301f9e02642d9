import { useEffect, useEffectEvent } from 'react'
import { every, now, ofDevice } from '../../core/clock.ts'
import { useIsFocused } from '../../shell/navigation.ts'
import { onTouch } from '../../ui/touch/useIdle.ts'

/**
 * Acts when nobody has touched the booth for so long, but not before it may: whoever has waited at rest until then waits
 * no longer.
 */
export function useLeftAlone(milliseconds: number, mayAct: boolean, action: () => void) {
  const focused = useIsFocused()
  const isDue = useEffectEvent((since: number) => mayAct && now() - since >= ofDevice(milliseconds))
  const act = useEffectEvent(action)
  useEffect(() => {
    if (!focused) return
    let since = now()
    const restart = () => {
      since = now()
    }
    const stopListening = onTouch(restart)
    const stop = every(1000, () => {
      if (!isDue(since)) return
      restart()
      act()
    })
    return () => {
      stopListening()
      stop()
    }
  }, [focused])
}
