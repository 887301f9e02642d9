import { useState } from 'react'
import { now } from '../../core/clock.ts'
import { deleteFile } from '../../core/log/debugLog.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { freshAddress } from '../../platform/files.ts'
import { previewPath } from '../../processing/filmFiles.ts'
import { goBack, useBackKey } from '../../shell/navigation.ts'
import type { Routes } from '../../shell/screens.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Loader } from '../../ui/Loader.tsx'
import { BrokenFile } from '../../ui/media/film/BrokenFile.tsx'
import { FilmControls } from '../../ui/media/film/FilmControls.tsx'
import { useFilm } from '../../ui/media/film/useFilm.ts'
import { useUnderWay } from '../../ui/touch/underWay.ts'
import { useTapGuard } from '../../ui/touch/useTapGuard.ts'
import { openVideoEffects } from '../openVideoEffects.ts'
import css from './VideoModalScreen.module.css'

/** Plays a film once, with nothing around it. */
export function VideoModalScreen({ previewEffect, videoPath }: Routes['VideoModal']) {
  const { t } = useTranslation()
  const path = videoPath ?? (previewEffect ? previewPath : '')
  const guard = useTapGuard(1000)
  const leave = () => guard(previewEffect ? deletePreviewVideo : goBack)
  useBackKey(() => {
    leave()
    return true
  })
  return (
    <main className={css.player}>
      {path && <Film key={path} path={path} onEnd={leave} />}
      <button type="button" className={css.close} aria-label={t('LABEL_CLOSE')} onClick={leave}>
        <Icon name="close" size={24} />
      </button>
    </main>
  )
}

function Film({ path, onEnd }: { path: string; onEnd: () => void }) {
  const { t } = useTranslation()
  // Each preview has the name of the one before.
  const [visit] = useState(now)
  const address = freshAddress(path, visit)
  const { props, toggle, ...film } = useFilm(address)
  const isThere = film.state === 'loaded'
  useUnderWay(isThere && film.playing)
  return (
    <>
      <video {...props} className={css.film} src={address} playsInline onClick={toggle} onEnded={onEnd} />
      {film.state === 'loading' && <Loader />}
      {film.state === 'broken' && <BrokenFile />}
      {isThere && (
        <div className={css.bar}>
          <button type="button" aria-label={t(film.playing ? 'LABEL_PAUSE' : 'LABEL_PLAY')} onClick={toggle}>
            <Icon name={film.playing ? 'pause' : 'play'} />
          </button>
          {film.duration > 0 && <FilmControls film={film} disabled={false} />}
        </div>
      )}
    </>
  )
}

/** The operator has seen it, and is back at the effects. */
function deletePreviewVideo() {
  deleteFile(previewPath)
  openVideoEffects()
}
