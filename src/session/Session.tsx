import { useEffect, useSyncExternalStore } from 'react'
import { reset, useBackKey, useFocusEffect } from '../app/navigation.ts'
import type { Routes } from '../app/screens.ts'
import { readPreferences } from '../core/preferences.ts'
import { useTranslation } from '../i18n/i18n.ts'
import { Tile } from '../ui/Tile.tsx'
import { countPhotosDue } from './afterPhoto.ts'
import { pages } from './pages.tsx'
import css from './Session.module.css'
import type { SessionRun } from './SessionRun.ts'
import { Countdown } from './shots/Countdown.tsx'
import { CameraStage } from './stage/CameraStage.tsx'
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

/** The live picture, and over it the page of the stage that the session is in. */
function RunningSession({ session }: { session: SessionRun }) {
  const { sessionType } = session
  const { t } = useTranslation()
  const state = useSyncExternalStore(session.onChange, session.getState)
  const { stage, count, canLeave, shots, choices, layout } = state
  const live = session.camera.useLivePicture()
  const Page = pages[stage]

  useBackKey(() => true)
  useFocusEffect(() => {
    if (session.getState().stage === 'ended') repeatSession(session)
  })

  return (
    <div className={css.screen}>
      <CameraStage
        sessionType={sessionType}
        layout={layout}
        photosTaken={shots.length}
        selectedOverlay={choices.overlayURL}
        shape={live?.shape}
      >
        {live?.picture}
      </CameraStage>
      <Countdown
        type={sessionType}
        count={count}
        itemNumber={shots.length}
        totalGifPhotos={countPhotosDue(sessionType, layout, readPreferences())}
      />
      <Page key={stage} session={session} state={state} answer={(choices) => session.answer(stage, choices)} />
      {canLeave && (stage === 'preparing' || stage === 'countdown') && (
        <Tile
          label={t('SESSION_OVERLAY_SELECTOR_CLOSE')}
          icon="close"
          className={css.close}
          onPress={() => session.onBack(true)}
        />
      )}
    </div>
  )
}
