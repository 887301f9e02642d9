import type { ComponentType } from 'react'
import { useWait } from '../../core/clock.ts'
import type { PageProps } from '../../session/stagePages.tsx'
import type { Stage } from '../../session/stages.ts'
import { CountDownSequence } from './CountDownSequence.tsx'
import { PostAnimSequence } from './PostAnimSequence.tsx'
import { PreAnimSequence } from './PreAnimSequence.tsx'
import { getTimeForPhoto } from './photos.ts'
import { RecordingSequence } from './RecordingSequence.tsx'

/** The photo just taken stays in view until the next one is counted down. */
function Replay({ session, answer }: PageProps) {
  useWait(getTimeForPhoto(session), answer)
  return null
}

/** What the television shows of a stage, and in most of them ends it: nobody looks at the booth's own screen then. */
export const televisionPages: Partial<Record<Stage, ComponentType<PageProps>>> = {
  televisionStart: PreAnimSequence,
  countdown: CountDownSequence,
  recording: RecordingSequence,
  interlude: Replay,
  nextPhoto: Replay,
  televisionEnd: PostAnimSequence,
}
