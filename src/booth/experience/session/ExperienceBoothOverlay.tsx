import { useEffect, useState } from 'react'
import { after } from '../../../core/clock.ts'
import { Media } from '../../../ui/media/Media.tsx'
import css from './ExperienceBoothOverlay.module.css'

type Props = {
  /** An animation, which plays once, or a picture. */
  path: string
  /** Not before the clip begins, and anew with each one. */
  showOnSessionStart?: boolean
  /** While the guests are filmed. */
  start: boolean
}

/** What the experience lays over the live picture, until the session ends. */
export function ExperienceBoothOverlay({ path, showOnSessionStart, start }: Props) {
  const [clips, setClips] = useState(0)
  useEffect(() => {
    if (showOnSessionStart && start) return after(500, () => setClips((before) => before + 1))
  }, [showOnSessionStart, start])
  if (showOnSessionStart && clips === 0) return null
  return (
    <div className={css.overlay}>
      <Media key={clips} address={path} once />
    </div>
  )
}
