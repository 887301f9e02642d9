import { useReducer } from 'react'
import { useAnswer } from '../../core/hooks/useAnswer.ts'
import { useFromPreferences } from '../../core/preferences.ts'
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
  const found = useAnswer(findBackground, usedBg || branded)
  const [broken, setBroken] = useBroken()
  const wanted = found && getBackgroundFile(found === broken ? builtInBackground : found, layout)
  // The one before stays until the next can be seen. What appears when it is no longer wanted doesn't count.
  const [seen, see] = useReducer((seen: string | undefined, file: string) => (file === wanted ? file : seen), undefined)

  if (!wanted) return null
  const files = seen && seen !== wanted ? [seen, wanted] : [wanted]
  return (
    <div className={`${css.background} ${relative ? '' : css.screen}`}>
      {files.map((file) => (
        <Media
          key={file}
          address={file}
          onReady={() => see(file)}
          onBroken={() => file === wanted && setBroken(found)}
        />
      ))}
    </div>
  )
}
