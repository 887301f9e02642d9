/*
 * Loops the recording animation and counts down over it to the longest clip allowed. It never
 * answers the stage.
 */
import { useState } from 'react'
import { readPreferences, useFromPreferences } from '../../core/preferences.ts'
import { endsWithTurn, getLongestClip } from '../../session/shots/recording/recording.ts'
import { useElapsed } from '../../session/shots/recording/useElapsed.ts'
import type { PageProps } from '../../session/stagePages.tsx'
import { TvAnimation } from '../animations/TvAnimation.tsx'
import css from './ExternalSessionView.module.css'

/** Everybody sees that the guests are filmed, and how many seconds are left. */
export function RecordingSequence({ session: { sessionType }, state: { shots } }: PageProps) {
  const elapsed = useElapsed()
  // Read once, so the limit stays put during the clip. With a limit of 10 and 3.2 elapsed the chip
  // shows 6.8; past the limit it stays at 0.0.
  const [longest] = useState(() => getLongestClip(sessionType, shots.length, readPreferences()))
  const hidesTime = useFromPreferences(endsWithTurn)
  return (
    <>
      <TvAnimation slot="recording" loop />
      {!hidesTime && <p className={`${css.chip} ${css.seconds}`}>{Math.max(0, longest - elapsed).toFixed(1)}</p>}
    </>
  )
}
