import { useEffect } from 'react'
import { every } from '../../../core/clock.ts'
import { joinable } from '../../../core/joinable.ts'
import { readPreferences, usePreference } from '../../../core/preferences.ts'
import { useIsFocused } from '../../../shell/navigation.ts'
import { getLayoutVariant, useLayoutVariant } from '../../../ui/layout.ts'
import { fitRows } from './grid.ts'
import { renewGrid } from './renewGrid.ts'

/** The rows of the menu; none until there is an experience to choose. */
export function useGrid() {
  const stored = usePreference('experienceBoothItems')
  const focused = useIsFocused()
  useEffect(() => {
    if (!focused) return
    const end = new AbortController()
    const renew = joinable(() => renewGrid(getLayoutVariant(), end.signal))
    renew()
    // The operator may have come here before the experiences.
    const stop = every(5000, () => readPreferences().experienceBoothItems.length || renew())
    return () => {
      stop()
      end.abort()
    }
  }, [focused])
  return fitRows(stored, useLayoutVariant())
}
