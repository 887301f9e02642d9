import { useState } from 'react'
import { now } from '../../core/clock.ts'
import { isVideo } from '../../core/media/fileTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress, freshAddress } from '../../platform/files.ts'
import { Icon } from '../../ui/Icon.tsx'
import { FaceBoxes } from '../faces/FaceBoxes.tsx'
import type { FaceRecord } from '../faces/useFaces.ts'
import { getSharedFile, type SharingPageParams } from '../sharedResult.ts'
import { FileSwitch, type Shown } from './FileSwitch.tsx'
import { Film } from './Film.tsx'
import { multiShareCounterText, navigateToOtherItem } from './otherFiles.ts'
import css from './SharedMedia.module.css'
import { useSwipe } from './useSwipe.ts'
import { ZoomablePicture } from './ZoomablePicture.tsx'

type Props = {
  result: SharingPageParams
  faces: readonly FaceRecord[]
  /** Fingers are on the picture. Only its screen knows, since its countdown waits for them. */
  zooming: boolean
  onZoom: (zooming: boolean) => void
  /** Told when guests switch to the other file of their result. */
  onShow: (shown: Shown) => void
  /** As long as there is a way back. */
  onRetake?: () => void
}

/** The file that the guests have come for, as large as possible, and the ways to the others. */
export function SharedMedia({ result, faces, zooming, onZoom, onShow, onRetake }: Props) {
  const { t } = useTranslation()
  const [visit] = useState(now)
  const { mediaPath, fromProcessPage, listFiles = [], usePrintableGifPath = false } = result
  const film = isVideo(mediaPath) ? mediaPath : undefined
  const path = getSharedFile(result)
  // A fresh result has a name that was never there before, and is to show at once.
  const addressOf = (path: string) => (fromProcessPage ? fileAddress(path) : freshAddress(path, visit))
  const counter = multiShareCounterText(result)
  const swipe = useSwipe((direction) => !zooming && navigateToOtherItem(result, direction === 'right'))
  const arrow = (name: string, backwards: boolean) => (
    <button
      type="button"
      aria-label={name}
      className={`${css.arrow} ${backwards ? css.back : ''}`}
      data-again
      onClick={() => navigateToOtherItem(result, backwards)}
    >
      <Icon name="arrow" />
    </button>
  )

  return (
    <section className={css.area} data-film={film && ''} {...swipe}>
      {film && <Film address={addressOf(film)} covered={usePrintableGifPath} />}
      {path && !isVideo(path) && (
        <ZoomablePicture key={path} address={addressOf(path)} onZoom={onZoom}>
          {/* Never removed: a finger that began on a face would tell nobody when it leaves. */}
          <div className={zooming ? css.hidden : undefined}>
            <FaceBoxes result={result} faces={faces} />
          </div>
        </ZoomablePicture>
      )}
      <FileSwitch result={result} onShow={onShow} />
      {listFiles.length > 1 && (
        <>
          {arrow(t('LABEL_PREVIOUS'), true)}
          {arrow(t('LABEL_NEXT'), false)}
        </>
      )}
      {counter && <p className={css.counter}>{counter}</p>}
      {onRetake && (
        <button type="button" className={css.retake} onClick={onRetake}>
          <Icon name="retake" size={20} />
          {t('SHARE_RETAKE')}
        </button>
      )}
    </section>
  )
}
