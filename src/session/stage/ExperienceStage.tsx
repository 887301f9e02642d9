import { ExperienceBoothOverlay } from '../../booth/experience/session/ExperienceBoothOverlay.tsx'
import { KaraokeOverlay } from '../../booth/experience/session/KaraokeOverlay.tsx'
import { usePreference } from '../../core/preferences.ts'
import { assetPath } from '../../platform/files.ts'
import { ExperienceArrowAnimation } from '../../ui/media/builtIn.ts'
import { LottiePlayer } from '../../ui/media/LottiePlayer.tsx'
import css from './ExperienceStage.module.css'

/** What an experience shows over the live picture: where to stand, where to look, what to sing. */
export function ExperienceStage({ recording }: { recording: boolean }) {
  const enabled = usePreference('experienceBoothEnabled')
  const experience = usePreference('experienceSessionData')
  const showsOutline = usePreference('experienceSessionShowOutline')
  const showsOverlays = usePreference('showOverlaysOnSession')
  if (!enabled || !experience) return null
  const { outline, karaoke, showSessionOverlay, sessionOverlayPath, overlayOnSessionStart } = experience
  return (
    <div className={css.experience}>
      {showsOutline && outline === 'single' && (
        <img src={assetPath('scenes/one-person.svg')} alt="" className={css.outline} />
      )}
      {karaoke?.lyrics && <KaraokeOverlay start={recording} />}
      {showsOverlays && showSessionOverlay != null && sessionOverlayPath && (
        <ExperienceBoothOverlay
          path={sessionOverlayPath}
          showOnSessionStart={overlayOnSessionStart}
          start={recording}
        />
      )}
      <div className={css.arrow}>
        <LottiePlayer source={ExperienceArrowAnimation} loop autoPlay resizeMode="cover" />
      </div>
    </div>
  )
}
