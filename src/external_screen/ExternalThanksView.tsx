import { useEffect } from 'react'
import { notBuilt } from '../platform/notBuilt.ts'
import { useIsMirrored } from './modes.ts'

type Props = {
  /** The booth waits no longer. */
  animationFinished: () => void
}

/** Thanks the guests on the television that has shown their session. */
export function ExternalThanksView(_: Props) {
  const wanted = useIsMirrored()
  useEffect(() => {
    if (wanted) notBuilt('ExternalThanksView')
  }, [wanted])
  return null
}
