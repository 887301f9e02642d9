import { useEffect } from 'react'
import { useFromPreferences } from '../core/preferences.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import { showsSession } from './showsSession.ts'

type Props = {
  /** The booth waits no longer. */
  animationFinished: () => void
}

/** Thanks the guests on the television that has shown their session. */
export function ExternalThanksView(_: Props) {
  const wanted = useFromPreferences(showsSession)
  useEffect(() => {
    if (wanted) notBuilt('ExternalThanksView')
  }, [wanted])
  return null
}
