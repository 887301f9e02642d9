import { useEffect, useRef } from 'react'

/** Tells whether the component is still drawn. Who comes after the operator would wonder about an answer that comes late. */
export function useIsHere() {
  const isHere = useRef(true)
  useEffect(() => {
    isHere.current = true
    return () => {
      isHere.current = false
    }
  }, [])
  return () => isHere.current
}
