import type { ComponentType } from 'react'
import { AreYouReady, Compliment, GreatJobOverlay, InBetweenCompliment } from '../booth/mirror/session/animations.tsx'
import { useFromPreferences } from '../core/preferences.ts'
import { ABANDONED, useIdle } from '../ui/touch/useIdle.ts'
import type { SessionChoices } from './choices.ts'
import { ChooseScene } from './gates/ai/ChooseScene.tsx'
import { ChooseStyle } from './gates/ai/ChooseStyle.tsx'
import { PersonalizeCaptions } from './gates/captions/PersonalizeCaptions.tsx'
import { asksConsent } from './gates/consent/asksConsent.ts'
import { ChooseSong } from './gates/songs/ChooseSong.tsx'
import { ChooseTemplate } from './gates/templates/ChooseTemplate.tsx'
import { WaitForCode } from './gates/triggers/WaitForCode.tsx'
import { WaitForTurn } from './gates/triggers/WaitForTurn.tsx'
import type { SessionRun, SessionState } from './SessionRun.ts'
import { AwaitedCamera } from './shots/AwaitedCamera.tsx'
import { ChooseBackground } from './shots/backgrounds/ChooseBackground.tsx'
import { CameraAlert } from './shots/CameraAlert.tsx'
import { Capture } from './shots/Capture.tsx'
import { Interlude } from './shots/interlude/Interlude.tsx'
import { NextClip } from './shots/NextClip.tsx'
import { NextPhoto } from './shots/NextPhoto.tsx'
import { RetakePrompt } from './shots/RetakePrompt.tsx'
import { Recording } from './shots/recording/Recording.tsx'
import { Shutter } from './shots/Shutter.tsx'
import type { Stage } from './stages.ts'
import { useAbandoned } from './useAbandoned.ts'

export type PageProps = {
  session: SessionRun
  state: SessionState
  /** Ends the stage, with what the guest chose. */
  answer: (choices?: Partial<SessionChoices>) => void
}

const Nothing = () => null

/** A question that nobody answers ends the session. Pages for which there is a better end call `useAbandoned` themselves. */
const asksGuests = (Page: ComponentType<PageProps>) =>
  function Question(props: PageProps) {
    useAbandoned(props.session)
    return <Page {...props} />
  }

/**
 * Guests may come at any time, so an invitation stays. Not that of an operator who tries out video effects: the next
 * guests' film would be taken for the preview, and be lost. Nor one whose guests have agreed before: the next ones haven't.
 */
const invitesGuests = (Page: ComponentType<PageProps>) =>
  function Invitation(props: PageProps) {
    const isPersonal = useFromPreferences(asksConsent) || !!props.session.options.recordFromSettings
    useIdle(isPersonal, ABANDONED, () => props.session.onBack(true))
    return <Page {...props} />
  }

/** What the booth's own screen shows over the live picture. */
export const pages: Record<Stage, ComponentType<PageProps>> = {
  preparing: AwaitedCamera,
  overlaySelector: asksGuests(ChooseTemplate),
  captionSelector: asksGuests(PersonalizeCaptions),
  qrToStart: invitesGuests(WaitForCode),
  motionTrigger: invitesGuests(WaitForTurn),
  aiSelector: asksGuests(ChooseScene),
  aiProSelector: asksGuests(ChooseStyle),
  jukebox: asksGuests(ChooseSong),
  televisionStart: Nothing,
  areYouReady: AreYouReady,
  strikeAPose: Compliment,
  shutter: asksGuests(Shutter),
  countdown: Nothing,
  recording: Recording,
  capture: Capture,
  compliment: InBetweenCompliment,
  retakePrompt: RetakePrompt,
  backgroundForPhoto: ChooseBackground,
  nextClip: asksGuests(NextClip),
  interlude: Interlude,
  nextPhoto: NextPhoto,
  backgroundForAll: ChooseBackground,
  greatJob: GreatJobOverlay,
  televisionEnd: Nothing,
  cameraAlert: CameraAlert,
  ended: Nothing,
}
