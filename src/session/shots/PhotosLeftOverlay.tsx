/*
 * Fills the pause between two photos with a scene and the number of shots still due, then answers
 * by itself after 1.5 seconds.
 */
import { useWait } from '../../core/clock.ts'
import { isJSON } from '../../core/fileTypes.ts'
import { readPreferences, usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { useLayoutVariant } from '../../ui/layout.ts'
import { Scene } from '../../ui/Scene.tsx'
import { interludeScenes } from '../../ui/scenes.ts'
import type { PageProps } from '../stagePages.tsx'
import css from './PhotosLeftOverlay.module.css'
import { countShotsDue } from './stepAfterShot.ts'

/** Between two photos: how many are still to come. */
export function PhotosLeftOverlay({ session: { sessionType }, state: { shots, layout }, answer }: PageProps) {
  const { t } = useTranslation()
  // Shots due for this type and layout, less those taken: with 4 due and 3 taken this is 1, which
  // picks the singular text.
  const left = countShotsDue(sessionType, layout, readPreferences()) - shots.length
  useWait(1500, answer)
  const own = usePreference('inBetweenScreen')
  const color = usePreference('brandColor') ?? undefined
  // An unset or empty picture falls back to the scene of the current layout.
  const scene = own || interludeScenes[useLayoutVariant()]
  return (
    <Scene address={scene} resizeMode={isJSON(own) ? 'contain' : 'cover'}>
      <p className={css.text} style={{ color }}>
        {`${left} ${t(left === 1 ? 'SESSION_PHOTO_LEFT' : 'SESSION_PHOTOS_LEFT')}`}
      </p>
    </Scene>
  )
}
