import { useEffect } from 'react'
import { after } from '../../../core/clock.ts'
import { lockOrientation } from '../../../platform/browser/orientation.ts'
import { useLayoutVariant } from '../../../ui/layout.ts'

/** Turns a phone that lies on its side back upright while the component is there. Tablets may stand as they like. */
export function useUprightPhone() {
  const lying = useLayoutVariant() === 'landscape'
  useEffect(() => {
    if (!lying) return
    lockOrientation()
    return after(50, () => lockOrientation('portrait'))
  }, [lying])
  useEffect(() => () => void lockOrientation(), [])
}
