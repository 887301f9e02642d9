import { useEffect, useState } from 'react'
import { every, now } from '../../../core/clock.ts'

/** Seconds since the screen has been there, ten times a second. */
export function useElapsed() {
  const [elapsed, setElapsed] = useState(0)
  useEffect(() => {
    const begun = now()
    return every(100, () => setElapsed((now() - begun) / 1000))
  }, [])
  return elapsed
}
