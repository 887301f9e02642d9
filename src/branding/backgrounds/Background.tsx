import { useFromPreferences } from '../../core/preferences.ts'
import { useAnswer } from '../../core/useAnswer.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { Media } from '../../ui/media/Media.tsx'
import { useBroken } from '../../ui/media/useBroken.ts'
import css from './Background.module.css'
import { builtInBackground, chooseBackground, findBackground, getBackgroundFile } from './chooseBackground.ts'

type Props = {
  /** Fills its parent instead of the screen. */
  relative?: boolean
  /** Shows this file, whatever the event's branding says, or the built-in picture (`builtInBackground`). */
  usedBg?: string | null
}

/** The background of guest screens, behind all else: the operator's, the theme's or the built-in one. */
export function Background({ relative, usedBg }: Props) {
  const layout = useLayoutVariant()
  const branded = useFromPreferences((preferences) => chooseBackground(preferences, layout.includes('landscape')))
  const shown = useAnswer(findBackground, usedBg || branded)
  const [broken, setBroken] = useBroken()

  if (!shown) return null
  return (
    <div className={`${css.background} ${relative ? '' : css.screen}`}>
      <Media
        address={getBackgroundFile(shown === broken ? builtInBackground : shown, layout)}
        onBroken={() => setBroken(shown)}
      />
    </div>
  )
}
