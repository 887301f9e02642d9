import { recordingMB } from '../../../booth/mirror/paths.ts'
import { getExperience } from '../../../core/booths.ts'
import { KalvionSessionType } from '../../../core/enums.ts'
import { useFromPreferences, usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { Loader } from '../../../ui/Loader.tsx'
import { OwnMedia } from '../../../ui/media/OwnMedia.tsx'
import { displayTimeformat, endsWithTurn } from './recording.ts'
import css from './StopRecordVideo.module.css'

type Props = {
  type: KalvionSessionType
  /** Seconds that the clip has, and at most can have. */
  elapsed: number
  longest: number
  onStop: () => void
}

/** How far a recording has come, the operator's animation around it, and for a video the button that ends it. */
export function StopRecordVideo({ type, elapsed, longest, onStop }: Props) {
  const { t } = useTranslation()
  const hidesTime = useFromPreferences(endsWithTurn)
  // Experiences show an arrow to the camera above it.
  const isLow = !!useFromPreferences(getExperience)
  return (
    <div className={`${css.recording} ${isLow ? css.low : ''}`}>
      <Animation />
      {!hidesTime && (
        <output className={css.time}>
          <span className={css.dot} />
          {displayTimeformat(Math.min(elapsed, longest))} / {displayTimeformat(longest)}
        </output>
      )}
      {type === KalvionSessionType.video && (
        <button type="button" className={css.stop} aria-label={t('LABEL_STOP')} onClick={onStop}>
          <span className={css.square} />
          <Loader progressLoader progressTime={elapsed} totalProgressTime={longest} />
        </button>
      )}
    </div>
  )
}

/** The operator's file, and in a mirror booth without one its theme's. */
function Animation() {
  const isMirror = usePreference('mirrorBoothEnabled')
  const own = usePreference(isMirror ? 'recordScreenMirrorboothFile' : 'recordScreen')
  const theme = usePreference('mirrorboothAppThemesLanding')
  return (
    <div key={String(own)} className={css.animation}>
      <OwnMedia files={own} instead={isMirror ? recordingMB(theme) : ''} resizeMode="contain" />
    </div>
  )
}
