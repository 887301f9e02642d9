import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { isJSON } from '../../core/media/fileTypes.ts'
import { type Preferences, useFromPreferences } from '../../core/preferences.ts'
import { Media } from '../../ui/media/Media.tsx'
import css from './Background.module.css'
import { builtInBackground, findBackground } from './chooseBackground.ts'

type Kind = 'gallery' | 'sharing'

/** The operator's own background for one kind of screen, behind all else. Without one the page stays plain. */
export function ScreenCustomBackground({ screen }: { screen: Kind }) {
  const chosen = useFromPreferences((preferences) => chooseCustomBackground(screen, preferences))
  const found = useAnswer(findBackground, chosen || builtInBackground)

  if (!chosen || !found || found === builtInBackground) return null
  return (
    <div className={`${css.background} ${css.screen}`}>
      <Media address={found} resizeMode={isJSON(found) ? 'contain' : 'cover'} />
    </div>
  )
}

/** The operator's background for a screen; empty without one. */
export function chooseCustomBackground(screen: Kind, preferences: Readonly<Preferences>) {
  if (screen === 'gallery') return preferences.galleryBackgroundScreen
  return preferences.mirrorBoothEnabled
    ? preferences.mirrorboothSharingBackgroundScreen
    : preferences.sharingBackgroundScreen
}
