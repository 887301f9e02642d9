import { useCallback, useState } from 'react'
import type { Size } from '../core/media/boxes.ts'

/** For what is drawn to measure: the `ref` of an element, and its size from the first drawing on. */
export function useOwnSize() {
  const [size, setSize] = useState<Size>()
  const ref = useCallback((element: HTMLElement | null) => {
    if (!element) return
    const measure = () => {
      const { clientWidth: width, clientHeight: height } = element
      setSize((before) => (before?.width === width && before.height === height ? before : { width, height }))
    }
    measure()
    const changes = new ResizeObserver(measure)
    changes.observe(element)
    return () => changes.disconnect()
  }, [])
  return [ref, size] as const
}
