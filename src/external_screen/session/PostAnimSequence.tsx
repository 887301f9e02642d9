/*
 * Leaves the last photo uncovered for a while, then plays the praise and answers the stage. Both
 * waits count from the same start, so the second one includes the first.
 */
import { useState } from 'react'
import { useWait } from '../../core/clock.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { pickOne } from '../../core/values/random.ts'
import type { PageProps } from '../../session/stagePages.tsx'
import { TvAnimation } from '../animations/TvAnimation.tsx'
import css from './ExternalSessionView.module.css'
import { getTimeForPhoto } from './photos.ts'

const ANIMATION = 4000

/** Praises the guests after their last shot, with one of three animations. Photos are looked at first. */
export function PostAnimSequence({ session, answer }: PageProps) {
  // Kept in state, so a preference changed meanwhile can't move the waits.
  const [timeForPhoto] = useState(() => (isPhotoType(session.sessionType) ? getTimeForPhoto(session) : 0))
  const [praises, setPraises] = useState(timeForPhoto === 0)
  const [slot] = useState(() => pickOne(['postsession1', 'postsession2', 'postsession3'] as const))
  useWait(timeForPhoto, () => setPraises(true))
  // With 5000 for the photo, the praise begins at 5000 and the answer comes at 9000; without
  // photos, 0 and 4000.
  useWait(timeForPhoto + ANIMATION, answer)
  if (!praises || !slot) return null
  return (
    <div className={css.alone}>
      <TvAnimation slot={slot} />
    </div>
  )
}
