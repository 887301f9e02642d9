import { useEffect } from 'react'
import { notBuilt } from '../../platform/notBuilt.ts'

type Props = {
  path: string
  /** Not before the clip begins. */
  showOnSessionStart?: boolean
  start: boolean
}

/** What the experience lays over the live picture. */
export function ExperienceBoothOverlay(_: Props) {
  useEffect(() => notBuilt('ExperienceBoothOverlay'), [])
  return null
}
