import { useWait } from '../../core/clock.ts'
import { isJSON } from '../../core/fileTypes.ts'
import { readPreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { assetPath } from '../../platform/files.ts'
import { MoveToBeginPhoneAnimation, MoveToBeginTabletAnimation } from '../../ui/animation/builtIn.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { Media } from '../../ui/Media.tsx'
import { countPhotosDue } from '../afterPhoto.ts'
import type { PageProps } from '../pages.tsx'
import css from './PhotosLeftOverlay.module.css'

/** The animations stand upright: on a lying screen they would lose their guests. */
const scenes = {
  portrait: MoveToBeginPhoneAnimation,
  tablet: MoveToBeginTabletAnimation,
  landscape: assetPath('scenes/between-wide.svg'),
  'tablet-landscape': assetPath('scenes/between-wide.svg'),
}

/** Between two photos: how many are still to come. */
export function PhotosLeftOverlay({ session: { sessionType }, state: { shots, layout }, answer }: PageProps) {
  const { t } = useTranslation()
  const left = countPhotosDue(sessionType, layout, readPreferences()) - shots.length
  useWait(1500, answer)
  const own = usePreference('inBetweenScreen')
  const color = usePreference('brandColor') ?? undefined
  const scene = own || scenes[useLayoutVariant()]
  return (
    <div className={css.page}>
      <div className={css.scene}>
        <Media address={scene} resizeMode={isJSON(own) ? 'contain' : 'cover'} />
      </div>
      <p className={css.text} style={{ color }}>
        {`${left} ${t(left === 1 ? 'SESSION_PHOTO_LEFT' : 'SESSION_PHOTOS_LEFT')}`}
      </p>
    </div>
  )
}
