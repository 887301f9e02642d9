import { type ReactNode, useSyncExternalStore } from 'react'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { hasTelevision, onTelevision } from '../../platform/devices/television.ts'
import { fileAddress } from '../../platform/files.ts'
import { getFrames } from '../../session/choices.ts'
import type { SessionRun, SessionState } from '../../session/SessionRun.ts'
import { CameraStage } from '../../session/stage/CameraStage.tsx'
import { ExperienceOverlays } from '../../session/stage/ExperienceOverlays.tsx'
import type { Stage } from '../../session/stages.ts'
import { Boundary } from '../../shell/Boundary.tsx'
import { ExternalScreen } from '../ExternalScreen.tsx'
import { useTelevision } from '../modes.ts'
import css from './ExternalSessionView.module.css'
import { whileLookingUp } from './MeanwhileOnBooth.tsx'
import { getReplay, hasOwnCamera, opensOnTelevision } from './photos.ts'
import { televisionPages } from './televisionPages.ts'

type Props = {
  session: SessionRun
  state: SessionState
  /** The live picture; undefined while the booth's own screen has it. */
  live?: { picture: ReactNode; shape?: number }
}

/** While guests judge a photo on the booth, or get ready for the next clip, everybody else sees the last one. */
const replayed: readonly Stage[] = [
  'compliment',
  'retakePrompt',
  'backgroundForPhoto',
  'nextClip',
  'interlude',
  'nextPhoto',
  'backgroundForAll',
  'greatJob',
  'televisionEnd',
]

/** What the television shows of a session: who poses, and over them the page of the stage that the session is in. */
export function ExternalSessionView({ session, state, live }: Props) {
  const { sessionType } = session
  const { stage, layout, shots, choices } = state
  const Page = televisionPages[stage]
  const replay = replayed.includes(stage) ? getReplay(session) : undefined
  // The live picture begins black. It does so before anybody looks for it, and stays below what covers it.
  const isCalling = stage === 'televisionStart' || (stage === 'preparing' && opensOnTelevision(session))
  // A quick camera has its photo before the flash is over.
  const isTaken = isPhotoType(sessionType) && (stage === 'capture' || replayed.includes(stage))
  return (
    <ExternalScreen>
      <div className={css.guests}>
        {live && (
          <div className={isCalling ? css.unseen : css.live}>
            <CameraStage
              sessionType={sessionType}
              layout={layout}
              photosTaken={shots.length}
              selectedOverlay={getFrames(sessionType, choices).overlayURL}
              shape={live.shape}
              fillsScreen={!!choices.options}
              onBlack
            >
              {live.picture}
            </CameraStage>
          </div>
        )}
        {whileLookingUp.includes(stage) && stage !== 'ended' && !isCalling && (
          <ExperienceOverlays recording={stage === 'recording'} />
        )}
      </div>
      {replay && <img className={css.replay} src={fileAddress(replay)} alt="" decoding="sync" />}
      {Page && (
        // A page that can't be drawn holds nobody up. A recording ends on the booth.
        <Boundary key={stage} onError={() => stage !== 'recording' && session.answer(stage)}>
          <div className={css.page}>
            <Page session={session} state={state} answer={(choices) => session.answer(stage, choices)} />
          </div>
        </Boundary>
      )}
      {isTaken && <div className={css.flash} />}
    </ExternalScreen>
  )
}

/** Whether guests see themselves there: as the operator likes, and only from the booth's own camera. */
export function useShowsLiveView(session: SessionRun) {
  const isThere = useSyncExternalStore(onTelevision, hasTelevision)
  const { liveview } = useTelevision()
  return isThere && liveview && hasOwnCamera(session)
}
