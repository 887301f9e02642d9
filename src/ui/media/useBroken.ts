import { useEffect, useState } from 'react'
import { onReplacement } from '../../platform/files.ts'
import { onCopied } from './filmCopies.ts'

/**
 * Remembers which file `Media` couldn't show. It is tried again when another one has replaced it, and a film as soon as it
 * has a copy that plays.
 */
export function useBroken() {
  const [broken, setBroken] = useState('')
  useEffect(() => {
    const tryAgain = (path: string) => setBroken((now) => (now === path ? '' : now))
    const stops = [onCopied(tryAgain), onReplacement(tryAgain)]
    return () => {
      for (const stop of stops) stop()
    }
  }, [])
  return [broken, setBroken] as const
}
