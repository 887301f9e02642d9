/*
 * Lays lyrics and a picture or film of the experience over whatever its parent shows, both driven
 * by the same recording flag.
 */
import { ExperienceBoothOverlay } from '../../booth/experience/session/ExperienceBoothOverlay.tsx'
import { KaraokeOverlay } from '../../booth/experience/session/KaraokeOverlay.tsx'
import { getExperience } from '../../core/booths.ts'
import { useFromPreferences, usePreference } from '../../core/preferences.ts'

/** What guests of an experience sing, and what it lays over them, wherever they see themselves. */
export function ExperienceOverlays({ recording }: { recording: boolean }) {
  const experience = useFromPreferences(getExperience)
  const showsOverlays = usePreference('showOverlaysOnSession')
  // Stands below both hooks, since React needs them called in the same order in each render.
  if (!experience) return null
  const { karaoke, showSessionOverlay, sessionOverlayPath, overlayOnSessionStart } = experience
  // The preference for overlays governs only the second part: lyrics show even when it is off. The
  // overlay also needs its own switch and a path.
  return (
    <>
      {karaoke?.lyrics && <KaraokeOverlay start={recording} />}
      {showsOverlays && showSessionOverlay && sessionOverlayPath && (
        <ExperienceBoothOverlay
          path={sessionOverlayPath}
          showOnSessionStart={overlayOnSessionStart}
          start={recording}
        />
      )}
    </>
  )
}
