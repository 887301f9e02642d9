import { Background } from '../../branding/backgrounds/Background.tsx'
import { builtInBackground } from '../../branding/backgrounds/chooseBackground.ts'
import { background, isTheme } from '../../branding/themes/paths.ts'
import { isJSON, isVideo } from '../../core/media/fileTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { Scene } from '../../ui/media/Scene.tsx'
import { thanksScenes } from '../../ui/media/scenes.ts'
import { useBroken } from '../../ui/media/useBroken.ts'
import css from './Thanks.module.css'

type Props = {
  /** A picture, a video or an animation; empty for the booth's own scene. */
  file: string
  /** Its background lies behind the file. */
  theme?: string | null
  /** These have no background, and a mirror without a file stays one. */
  booth?: 'mirror' | 'experience'
  /** For previews: what guests see once goes on. */
  repeats?: boolean
}

/** Fills the screen when guests leave. */
export function Thanks({ file, theme, booth, repeats = false }: Props) {
  const [broken, setBroken] = useBroken()
  if (!file || file === broken) return booth === 'mirror' ? null : <BuiltInThanks once={!repeats} />
  const isFilm = isVideo(file)
  return (
    <Scene
      address={file}
      once={isFilm && !repeats}
      // A mirror's themes only know displays that stand.
      resizeMode={booth === 'mirror' && (isFilm || isJSON(file)) ? 'contain' : 'cover'}
      onBroken={() => setBroken(file)}
    >
      {!booth && <ThemeBackground theme={theme} />}
    </Scene>
  )
}

function ThemeBackground({ theme }: Pick<Props, 'theme'>) {
  const landscape = useLayoutVariant().includes('landscape')
  return <Background usedBg={isTheme(theme) ? background(theme, true, landscape) : builtInBackground} />
}

function BuiltInThanks({ once }: { once: boolean }) {
  const { t } = useTranslation()
  return (
    <Scene address={thanksScenes[useLayoutVariant()]} once={once}>
      <p className={css.text}>
        {t('SHARING_THANK_YOU')
          .split(/(?<=[!.]) /)
          .map((sentence) => (
            <span key={sentence}>{sentence}</span>
          ))}
      </p>
    </Scene>
  )
}
