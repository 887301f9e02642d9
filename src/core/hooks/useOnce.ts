import { useRef } from 'react'

/** Answers a function that acts at its first call alone, however many things call it. */
export function useOnce(action?: () => void) {
  const done = useRef(false)
  return () => {
    if (done.current) return
    done.current = true
    action?.()
  }
}
