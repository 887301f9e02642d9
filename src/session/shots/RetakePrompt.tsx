/*
 * Asks about the shot just taken and passes the verdict on through answer as accepted true or
 * false. When the session's choices hold options, the selfie judge takes over with the same props;
 * otherwise the shot is shown in its frame above two buttons. Guests who don't press either are
 * covered twice: a photo is accepted after a short timer, and for photos and clips alike the
 * abandonment hook decides by how many shots are still due.
 */
import { useWait } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import { isPhotoType } from '../../core/sessionTypes.ts'
import { getShape } from '../../devices/cameras.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { GuestButton } from '../../ui/guests/GuestButton.tsx'
import { Media } from '../../ui/media/Media.tsx'
import { getFrames } from '../choices.ts'
import { CameraStage } from '../stage/CameraStage.tsx'
import type { PageProps } from '../stagePages.tsx'
import { useAbandoned } from '../useAbandoned.ts'
import { JudgeSelfie } from './selfie/JudgeSelfie.tsx'
import css from './shots.module.css'
import { countShotsDue } from './stepAfterShot.ts'

export const RetakePrompt = (props: PageProps) =>
  props.state.choices.options ? <JudgeSelfie {...props} /> : <JudgeShot {...props} />

/** The guests look at their last photo or clip as the design will show it, and may take it again. */
function JudgeShot({ session, state: { shots, layout, choices }, answer }: PageProps) {
  const { t } = useTranslation()
  const { sessionType } = session
  const last = shots.at(-1)
  const goOn = () => answer({ accepted: true })
  // With 3 shots due and 3 taken, abandoned guests count as having accepted; with 2 taken the
  // session goes back instead.
  const hasAll = shots.length >= countShotsDue(sessionType, layout, readPreferences())
  useAbandoned(session, () => (hasAll ? goOn() : session.onBack(true)))
  return (
    <div className={css.prompt}>
      <div className={css.taken}>
        <CameraStage
          sessionType={sessionType}
          layout={layout}
          photosTaken={shots.length - 1}
          selectedOverlay={getFrames(sessionType, choices).overlayURL}
          shape={getShape(last)}
        >
          {last?.path && <Media address={last.path} />}
        </CameraStage>
      </div>
      <div className={css.buttons}>
        <GuestButton outlined onDark onPress={() => answer({ accepted: false })}>
          {t('SESSION_AI_RETAKE')}
        </GuestButton>
        <GuestButton onDark onPress={goOn}>
          {t('SHARE_CONTINUE')}
        </GuestButton>
      </div>
      {isPhotoType(sessionType) && <GoOnAlone onEnd={goOn} />}
    </div>
  )
}

/** Without an answer the guests of a photo go on. Clips wait for theirs. */
function GoOnAlone({ onEnd }: { onEnd: () => void }) {
  // Seconds become milliseconds. Unset means 5, and a stored 0 is kept by ?? but lifted to 1, so
  // the prompt stays for at least a second.
  useWait(1000 * Math.max(1, readPreferences().timeoutRetake ?? 5), onEnd)
  return null
}
