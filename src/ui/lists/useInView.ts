import { useEffect, useRef, useState } from 'react'
import { watch } from './watch.ts'

/** Whether the element that gets the ref is in view. What costs much may wait until more than an edge of it is. */
export function useInView({ edge = true } = {}) {
  const place = useRef<HTMLDivElement>(null)
  const [isInView, setInView] = useState(false)
  useEffect(() => {
    const report = (visible: boolean, onlyEdge: boolean) => setInView(visible && (edge || !onlyEdge))
    return place.current ? watch(place.current, report) : undefined
  }, [edge])
  return [place, isInView] as const
}
