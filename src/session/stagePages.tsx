import type { ComponentType } from 'react'
import type { SessionChoices } from './choices.ts'
import { ChooseTemplate } from './gates/ChooseTemplate.tsx'
import { NotBuilt } from './NotBuilt.tsx'
import type { SessionRun, SessionState } from './SessionRun.ts'
import { AwaitedCamera } from './shots/AwaitedCamera.tsx'
import { Capture } from './shots/Capture.tsx'
import { NextPhoto } from './shots/NextPhoto.tsx'
import { PhotosLeftOverlay } from './shots/PhotosLeftOverlay.tsx'
import { RetakePrompt } from './shots/RetakePrompt.tsx'
import type { Stage } from './stages.ts'

export type PageProps = {
  session: SessionRun
  state: SessionState
  /** Ends the stage, with what the guest chose. */
  answer: (choices?: Partial<SessionChoices>) => void
}

const Nothing = () => null

/** What the booth's own screen shows over the live picture. */
export const pages: Record<Stage, ComponentType<PageProps>> = {
  preparing: AwaitedCamera,
  overlaySelector: ChooseTemplate,
  captionSelector: NotBuilt,
  qrToStart: NotBuilt,
  motionTrigger: NotBuilt,
  aiSelector: NotBuilt,
  aiProSelector: NotBuilt,
  randomSong: NotBuilt,
  jukebox: NotBuilt,
  music: NotBuilt,
  areYouReady: NotBuilt,
  dslrCheck: NotBuilt,
  countdown: Nothing,
  recording: Nothing,
  capture: Capture,
  retakePrompt: RetakePrompt,
  backgroundForPhoto: NotBuilt,
  interlude: PhotosLeftOverlay,
  nextPhoto: NextPhoto,
  backgroundForAll: NotBuilt,
  randomBackground: NotBuilt,
  ended: Nothing,
}
