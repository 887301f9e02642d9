// The stages of a session, and what the booth does in them by itself. What guests see is in `stagePages.tsx`.
import { readPreferences } from '../core/preferences.ts'
import { notBuilt } from '../platform/notBuilt.ts'
import { getOrientation, lockOrientation } from '../platform/orientation.ts'
import type { StepAfterPhoto } from './afterPhoto.ts'
import type { SessionChoices } from './choices.ts'
import type { Gate } from './gates.ts'
import type { SessionRun } from './SessionRun.ts'

export type Stage =
  /** Nothing but the live picture, or the wait for it. */
  | 'preparing'
  | Gate
  | 'recording'
  /** From the shutter, or the end of a recording, until the shot is in its file. */
  | 'capture'
  | Exclude<StepAfterPhoto, 'finished'>
  /** The guest has left, or processing has the shots. */
  | 'ended'

/** Stages that nobody sees, because the booth has the answer. */
export const ownAnswers: Partial<Record<Stage, (session: SessionRun) => Partial<SessionChoices>>> = {
  backgroundForPhoto: keepBackground,
  backgroundForAll: keepBackground,
  randomBackground: keepBackground,
}

/** Until guests can choose another one. */
function keepBackground(session: SessionRun) {
  const { stage, choices } = session.getState()
  notBuilt(`Backgrounds in a session (${stage})`)
  return { backgrounds: [...choices.backgrounds, ''] }
}

/** Switched on with a stage, and off when it ends, whichever way. Each answers the function that switches it off. */
const followers: Partial<Record<Stage, ((session: SessionRun) => () => void)[]>> = {
  recording: [keepOrientation],
}

export function follow(session: SessionRun) {
  const ends = followers[session.getState().stage]?.map((begin) => begin(session)) ?? []
  return () => {
    for (const end of ends) end()
  }
}

/** A clip can't be turned half-way. Mirror booths never turn. */
function keepOrientation() {
  lockOrientation(getOrientation())
  return () => {
    if (!readPreferences().mirrorBoothEnabled) lockOrientation()
  }
}
