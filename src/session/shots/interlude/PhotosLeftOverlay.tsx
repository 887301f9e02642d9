import { isJSON } from '../../../core/media/fileTypes.ts'
import { usePreference } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { Scene } from '../../../ui/media/Scene.tsx'
import { interludeScenes } from '../../../ui/media/scenes.ts'
import { useBroken } from '../../../ui/media/useBroken.ts'
import css from './PhotosLeftOverlay.module.css'

type Props = {
  /** What shows in place of the booth's own scene. */
  file?: string
  /** Photos still to come. A preview knows no number. */
  left?: number
}

/** Fills the screen between two photos. */
export function PhotosLeftOverlay({ file, left }: Props) {
  const { t } = useTranslation()
  const color = usePreference('brandColor') ?? undefined
  const scene = interludeScenes[useLayoutVariant()]
  const [broken, setBroken] = useBroken()
  const own = file === broken ? undefined : file
  return (
    <Scene address={own ?? scene} resizeMode={isJSON(own) ? 'contain' : 'cover'} onBroken={() => own && setBroken(own)}>
      <p className={css.text} style={{ color }}>
        {`${left ?? ''} ${t(left === 1 ? 'SESSION_PHOTO_LEFT' : 'SESSION_PHOTOS_LEFT')}`}
      </p>
    </Scene>
  )
}
