/*
 * Draws the hints of an experience in one container: an outline if wanted, then lyrics and
 * overlays, then a looping arrow. The recording flag is only handed on, so outline and arrow stay
 * the same before and during a recording.
 */
import { getExperience } from '../../core/booths.ts'
import { useFromPreferences, usePreference } from '../../core/preferences.ts'
import { assetPath } from '../../platform/files.ts'
import { ExperienceArrowAnimation } from '../../ui/media/builtIn.ts'
import { LottiePlayer } from '../../ui/media/LottiePlayer.tsx'
import { ExperienceOverlays } from './ExperienceOverlays.tsx'
import css from './ExperienceStage.module.css'

/** What an experience shows over the live picture: where to stand, where to look, what to sing. */
export function ExperienceStage({ recording }: { recording: boolean }) {
  const experience = useFromPreferences(getExperience)
  const showsOutline = usePreference('experienceSessionShowOutline')
  if (!experience) return null
  // Without positioning in the styles, later children paint over earlier ones. The outline needs
  // both the preference and an experience for a single person; the arrow depends on neither.
  return (
    <div className={css.experience}>
      {showsOutline && experience.outline === 'single' && (
        <img src={assetPath('scenes/one-person.svg')} alt="" className={css.outline} />
      )}
      <ExperienceOverlays recording={recording} />
      <div className={css.arrow}>
        <LottiePlayer source={ExperienceArrowAnimation} loop autoPlay resizeMode="cover" />
      </div>
    </div>
  )
}
