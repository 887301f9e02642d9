import { useEffect } from 'react'
import { notBuilt } from '../../platform/notBuilt.ts'

/** The words of the experience's song, which begins when the clip does. */
export function KaraokeOverlay({ start }: { start: boolean }) {
  useEffect(() => {
    if (start) notBuilt('KaraokeOverlay')
  }, [start])
  return null
}
