import { useEffect, useState, useSyncExternalStore } from 'react'
import { reset, useBackKey, useFocusEffect } from '../app/navigation.ts'
import type { Routes } from '../app/screens.ts'
import { useWait } from '../core/clock.ts'
import { KalvionSessionType } from '../core/enums.ts'
import { readPreferences, usePreference } from '../core/preferences.ts'
import { useCamera } from '../devices/camera/useCamera.tsx'
import { useTranslation } from '../i18n/i18n.ts'
import { Icon } from '../ui/Icon.tsx'
import { Tile } from '../ui/Tile.tsx'
import { countPhotosDue } from './afterPhoto.ts'
import { CameraStage } from './CameraStage.tsx'
import { Countdown } from './Countdown.tsx'
import { OverlaySelectorOverlay } from './OverlaySelectorOverlay.tsx'
import { PhotosLeftOverlay } from './PhotosLeftOverlay.tsx'
import css from './Session.module.css'
import type { SessionRun } from './SessionRun.ts'
import { getSession, repeatSession } from './start.ts'

/** A capture session from its first choice to its last photo. */
export function Session({ run }: Routes['Session']) {
  const session = getSession(run)
  useEffect(() => {
    // Only a page that was loaded again could bring this about.
    if (!session) reset('Main')
  }, [session])
  return session ? <RunningSession key={session.id} session={session} /> : <div className={css.screen} />
}

function RunningSession({ session }: { session: SessionRun }) {
  const { sessionType } = session
  const { t } = useTranslation()
  const { stage, photoArray, choices, layout } = useSyncExternalStore(session.onChange, session.getState)
  const flashes = usePreference('screenFlash')
  const camera = useCamera(session.facing, 'contain', false, false, sessionType === KalvionSessionType.slomo)
  const ready = camera.shape !== undefined
  const due = countPhotosDue(sessionType, layout, readPreferences())

  useBackKey(() => true)
  useFocusEffect(() => {
    if (session.getState().stage === 'ended') repeatSession(session)
  })
  const choosing = stage === 'overlaySelector'
  useEffect(() => {
    if (choosing && ready) camera.snapPhoto(true)
  }, [choosing, ready])

  if (choosing) {
    return (
      <OverlaySelectorOverlay
        sessionType={sessionType}
        onPress={(index, overlay) => session.pickOverlay(index, overlay)}
        onClose={() => session.onBack(true)}
        previewFile={camera.previewFile}
      />
    )
  }
  return (
    <div className={css.screen}>
      <CameraStage
        sessionType={sessionType}
        layout={layout}
        photosTaken={photoArray.length}
        selectedOverlay={choices.overlayURL}
        shape={camera.shape}
      >
        {camera.cameraComponent()}
      </CameraStage>
      {!ready && stage !== 'ended' && <CameraAwaited onGiveUp={() => session.fail('the camera does not answer')} />}
      <Countdown
        type={sessionType}
        startCountdown={stage === 'countdown' && ready}
        endCountdown={() => session.capture()}
        itemNumber={photoArray.length}
        totalGifPhotos={due}
      />
      {stage === 'capture' && flashes && <div className={css.flash} />}
      {stage === 'interlude' && <PhotosLeftOverlay left={due - photoArray.length} />}
      {photoArray.length === 0 && stage !== 'capture' && (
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

/** In place of a camera that opens slowly, was pulled out or never was there. It is picked up when it comes. */
function CameraAwaited({ onGiveUp }: { onGiveUp: () => void }) {
  const { t } = useTranslation()
  const [late, setLate] = useState(false)
  useWait(2000, () => setLate(true))
  useWait(20_000, onGiveUp)
  return (
    <output className={css.notice}>
      {late && (
        <>
          <Icon name="liveview_off" size={48} />
          {t('DROVANA_RECONNECTING')}…
        </>
      )}
    </output>
  )
}
