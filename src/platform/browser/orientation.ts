import { useSyncExternalStore } from 'react'

export type Orientation = 'portrait' | 'landscape'

const hasWindow = typeof window !== 'undefined'

/** How the window stands now: a square one counts as portrait. */
export const getOrientation = (): Orientation => (hasWindow && innerWidth > innerHeight ? 'landscape' : 'portrait')

/** Answers the function that removes the listener. */
export function onOrientation(listener: () => void) {
  if (!hasWindow) return () => {}
  addEventListener('resize', listener)
  return () => removeEventListener('resize', listener)
}

export const useOrientation = () => useSyncExternalStore(onOrientation, getOrientation)

/** The second kind of upright stands on its head. */
type Lock = Orientation | 'portrait-secondary'

type LockableScreen = ScreenOrientation & { lock?: (orientation: Lock) => Promise<void> }

/** Keeps the screen as it is said, or frees it again. Answers false on machines whose screen can't turn. */
export async function lockOrientation(orientation?: Lock) {
  if (!hasWindow) return false
  const { orientation: screenOrientation } = screen as { orientation: LockableScreen }
  try {
    if (orientation) await screenOrientation.lock?.(orientation)
    else screenOrientation.unlock()
    return true
  } catch {
    return false
  }
}
