import { useEffect, useEffectEvent } from 'react'
import { onRemoval } from '../../platform/files.ts'

/** As the beginning of what lies in it, too. */
const toPlain = (path: string) => `${path.replace(/^file:\/+/, '/')}/`

/** Calls the action when files are removed, with what tells whether a path is one of them: nobody may see it any longer. */
export function useOnRemoval(action: (isGone: (path: string) => boolean) => void) {
  const act = useEffectEvent(action)
  useEffect(
    () =>
      onRemoval((removed) => {
        const start = toPlain(removed)
        act((path) => toPlain(path).startsWith(start))
      }),
    [],
  )
}
