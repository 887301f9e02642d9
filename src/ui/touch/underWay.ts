import { useEffect } from 'react'
import { useIsFocused } from '../../shell/navigation.ts'

let count = 0

/** Whether the screen on top shows something that people wait for. They have not walked away, however long it takes. */
export const isUnderWay = () => count > 0

/** Tells that there is such a thing. Whatever shows a `Loader` does so anyway. */
export function useUnderWay(goesOn = true) {
  const counts = useIsFocused() && goesOn
  useEffect(() => {
    if (!counts) return
    count += 1
    return () => {
      count -= 1
    }
  }, [counts])
}
