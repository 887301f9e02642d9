import { useEffect, useState } from 'react'
import { onCopied } from './filmCopies.ts'

/** Remembers which file `Media` couldn't show. A film is tried again as soon as it has a copy that plays. */
export function useBroken() {
  const [broken, setBroken] = useState('')
  useEffect(() => onCopied((film) => setBroken((now) => (now === film ? '' : now))), [])
  return [broken, setBroken] as const
}
