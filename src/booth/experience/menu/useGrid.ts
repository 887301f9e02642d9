import { useEffect } from 'react'
import { usePreference } from '../../../core/preferences.ts'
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
    renewGrid(getLayoutVariant(), end.signal)
    return () => end.abort()
  }, [focused])
  return fitRows(stored, useLayoutVariant())
}
