import { useState } from 'react'
import { readPreferences } from '../../../core/preferences.ts'
import type { PageProps } from '../../stagePages.tsx'
import { RedBorder } from './RedBorder.tsx'
import { getLongestClip } from './recording.ts'
import { StopRecordVideo } from './StopRecordVideo.tsx'
import { useElapsed } from './useElapsed.ts'

/** The guests see that they are filmed, and for how long. A video they can end. */
export function Recording({ session: { sessionType }, state: { shots }, answer }: PageProps) {
  const elapsed = useElapsed()
  const [longest] = useState(() => getLongestClip(sessionType, shots.length, readPreferences()))
  return (
    <>
      <RedBorder />
      <StopRecordVideo type={sessionType} elapsed={elapsed} longest={longest} onStop={answer} />
    </>
  )
}
