// The stages of a session, and what the booth does in them by itself. What guests see is in `stagePages.tsx`.
import { keepOrientation } from '../core/orientation.ts'
import { isPhotoType } from '../core/sessionTypes.ts'
import { getOrientation } from '../platform/browser/orientation.ts'
import type { SessionChoices } from './choices.ts'
import type { Gate } from './gates/nextGate.ts'
import { drawSong, takeSong } from './gates/songs/songs.ts'
import type { SessionRun } from './SessionRun.ts'
import { drawForAll, findBackgrounds } from './shots/backgrounds/backgrounds.ts'
import { blinkTorch } from './shots/countdown/blinkTorch.ts'
import { endAfterTurn } from './shots/recording/endAfterTurn.ts'
import { endWithCamera } from './shots/recording/endWithCamera.ts'
import { turnSpinner } from './shots/spinner.ts'
import type { StepAfterShot } from './shots/stepAfterShot.ts'

/** The booth always has the answer to these, so nobody sees them. */
export type OwnStep = 'randomSong' | 'music' | 'randomBackground'

export type Stage =
  /** Nothing but the live picture, or the wait for it. */
  | 'preparing'
  | Exclude<Gate | StepAfterShot, OwnStep>
  /** The television calls its guests together. */
  | 'televisionStart'
  /** The guests say when the countdown begins. */
  | 'shutter'
  | 'recording'
  /** From the shutter, or the end of a recording, until the shot is in its file. */
  | 'capture'
  /** The camera doesn't answer, and the guests read what to do about it. */
  | 'cameraAlert'
  /** The guest has left, or processing has the shots. */
  | 'ended'

type Answer = Partial<SessionChoices>
type Own<Answer> = (session: SessionRun) => Answer | Promise<Answer>

/** Stages that nobody sees when the booth has the answer. Without one the guests are asked. */
export const ownAnswers: Record<OwnStep, Own<Answer>> & Partial<Record<Stage, Own<Answer | undefined>>> = {
  randomSong: drawSong,
  music: takeSong,
  backgroundForPhoto: findBackgrounds,
  backgroundForAll: findBackgrounds,
  randomBackground: drawForAll,
}

/** Switched on with a stage, and off when it ends, whichever way. Each answers the function that switches it off. */
const followers: Partial<Record<Stage, ((session: SessionRun) => () => void)[]>> = {
  countdown: [blinkTorch, turnForPhotos],
  recording: [standStill, turnSpinner, endAfterTurn, endWithCamera],
}

export function follow(session: SessionRun) {
  const ends = followers[session.getState().stage]?.map((begin) => begin(session)) ?? []
  return () => {
    for (const end of ends) end()
  }
}

/** Before a clip the platform stands still. */
function turnForPhotos(session: SessionRun) {
  return isPhotoType(session.sessionType) ? turnSpinner(session) : () => {}
}

/** A clip can't be turned half-way. */
function standStill() {
  return keepOrientation(getOrientation())
}
