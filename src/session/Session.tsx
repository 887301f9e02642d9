import { useEffect, useSyncExternalStore } from 'react'
import { isBooth } from '../core/booths.ts'
import { readPreferences } from '../core/preferences.ts'
import { isPhotoType } from '../core/sessionTypes.ts'
import { getShape } from '../devices/cameras.ts'
import { ExternalSessionView, useShowsLiveView } from '../external_screen/session/ExternalSessionView.tsx'
import { MeanwhileOnBooth, whileLookingUp } from '../external_screen/session/MeanwhileOnBooth.tsx'
import { useTranslation } from '../i18n/i18n.ts'
import { fileAddress } from '../platform/files.ts'
import { reset, useBackKey, useFocusEffect } from '../shell/navigation.ts'
import type { Routes } from '../shell/screens.ts'
import { Tile } from '../ui/Tile.tsx'
import { getFrames } from './choices.ts'
import { getLastPicture } from './lastPicture.ts'
import css from './Session.module.css'
import type { SessionRun, SessionState } from './SessionRun.ts'
import { Countdown } from './shots/countdown/Countdown.tsx'
import { SelfieHeader } from './shots/selfie/SelfieHeader.tsx'
import { countShotsDue } from './shots/stepAfterShot.ts'
import { CameraStage } from './stage/CameraStage.tsx'
import { ExperienceStage } from './stage/ExperienceStage.tsx'
import { pages } from './stagePages.tsx'
import type { Stage } from './stages.ts'
import { getSession, repeatSession } from './start.ts'

/** A capture session from its first choice to its last shot. */
export function Session({ run }: Routes['Session']) {
  const session = getSession(run)
  useEffect(() => {
    // Only a page that was loaded again could bring this about.
    if (!session) reset('Main')
  }, [session])
  return session ? <RunningSession key={session.id} session={session} /> : <div className={css.screen} />
}

function RunningSession({ session }: { session: SessionRun }) {
  const state = useSyncExternalStore(session.onChange, session.getState)
  const { stage, isMirrored, choices } = state
  const shown = usePicture(session, state)
  const showsLiveView = useShowsLiveView(session)
  // Those booths play something of their own while the result is made.
  const looksBack = stage === 'ended' && isBooth(readPreferences())
  // Until that begins the screen is black, as a mirror is between its animations.
  const isDark = looksBack && !session.guestsInView
  const looksUp = isMirrored && whileLookingUp.includes(stage) && !looksBack

  useFocusEffect(() => {
    if (session.getState().stage === 'ended') repeatSession(session)
  })

  useEffect(() => () => session.silence(), [session])

  return (
    <div className={`${css.screen} ${choices.options ? css.selfie : ''}`}>
      <IgnoreBackKey />
      {looksUp ? (
        <MeanwhileOnBooth session={session} state={state} unseen={!showsLiveView && shown?.picture} />
      ) : (
        !isDark && <OnBooth session={session} state={state} shown={shown} />
      )}
      {isMirrored && (
        <ExternalSessionView session={session} state={state} live={looksUp && showsLiveView ? shown : undefined} />
      )}
    </div>
  )
}

/** The pages of the other stages have their own. */
const showsWayOut: readonly Stage[] = ['preparing', 'shutter', 'countdown']

type OnBoothProps = { session: SessionRun; state: SessionState; shown: ReturnType<typeof usePicture> }

/** The live picture, or the photo just taken, and over it the page of the stage that the session is in. */
function OnBooth({ session, state, shown }: OnBoothProps) {
  const { sessionType } = session
  const { t } = useTranslation()
  const { stage, count, canLeave, shots, choices, layout } = state
  const Page = pages[stage]
  const isSelfie = !!choices.options
  const leave = () => session.onBack(true)

  return (
    <>
      <CameraStage
        sessionType={sessionType}
        layout={layout}
        photosTaken={shots.length}
        selectedOverlay={getFrames(sessionType, choices).overlayURL}
        shape={shown?.shape}
        fillsScreen={isSelfie}
      >
        {shown?.picture}
      </CameraStage>
      {/* What it plays only once begins when the guests can see it. */}
      {stage !== 'ended' && stage !== 'areYouReady' && <ExperienceStage recording={stage === 'recording'} />}
      {stage !== 'recording' && (
        <Countdown
          type={sessionType}
          count={count}
          // Until they go on, the marks show the clip just taken.
          itemNumber={stage === 'nextClip' ? shots.length - 1 : shots.length}
          totalGifPhotos={countShotsDue(sessionType, layout, readPreferences())}
        />
      )}
      <Page key={stage} session={session} state={state} answer={(choices) => session.answer(stage, choices)} />
      {isSelfie && (showsWayOut.includes(stage) || stage === 'retakePrompt') && <SelfieHeader onClose={leave} />}
      {!isSelfie && canLeave && showsWayOut.includes(stage) && (
        <Tile label={t('SESSION_OVERLAY_SELECTOR_CLOSE')} icon="close" className={css.close} onPress={leave} />
      )}
    </>
  )
}

/** Unless a page leads back. It is drawn before them, so they are asked first. */
function IgnoreBackKey() {
  useBackKey(() => true)
  return null
}

/** What guests see of themselves: live until their last shot is taken, then as they were, until its result is there. */
function usePicture({ camera, sessionType }: SessionRun, state: SessionState) {
  const { stage, shots, choices } = state
  const live = camera.useLivePicture()
  const wasFilmed = (stage === 'capture' || stage === 'televisionEnd') && !isPhotoType(sessionType)
  const isJudged = stage === 'retakePrompt' && !!choices.options
  const last = getLastPicture(sessionType, state)
  if (!last || !(wasFilmed || isJudged || (stage === 'ended' && shots.length > 0))) return live
  return {
    picture: <img className={css.photo} src={fileAddress(last.path)} alt="" decoding="sync" />,
    shape: getShape(last),
  }
}
