import { useLayoutEffect, useState, useSyncExternalStore } from 'react'
import { createListeners } from '../../core/listeners.ts'

/** Whoever wants to draw on the television, the newest last. */
let views: readonly object[] = []
const changes = createListeners()

function change(next: readonly object[]) {
  views = next
  changes.tell()
}

/** Whether the component has the television for itself. Each one covers those before it; `isGround` lies below all. */
export function useIsNewest(isGround: boolean) {
  const [view] = useState(() => ({}))
  useLayoutEffect(() => {
    change(isGround ? [view, ...views] : [...views, view])
    return () => change(views.filter((other) => other !== view))
  }, [view, isGround])
  return useSyncExternalStore(changes.add, () => views.at(-1) === view)
}
