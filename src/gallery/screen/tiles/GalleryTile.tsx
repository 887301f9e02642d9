import { type SyntheticEvent, useState } from 'react'
import { isVideo, thumbnailName } from '../../../core/media/fileTypes.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { externalFiles, fileAddress } from '../../../platform/files.ts'
import { Icon } from '../../../ui/Icon.tsx'
import { useIsRacing } from '../../../ui/lists/RowList.tsx'
import { Media } from '../../../ui/media/Media.tsx'
import { QRCode } from '../../../ui/QRCode.tsx'
import { useHold } from '../../../ui/touch/useHold.ts'
import css from './GalleryTile.module.css'
import type { GalleryItem } from './rows.ts'

type Props = {
  item: GalleryItem
  /** It lies on another booth, and guests can take it with them by its code. */
  isOfStation: boolean
  /** Of a film, once it is known. */
  duration?: string
  /** Among the chosen ones: 0 when it isn't chosen, and absent while none can be. */
  place?: number
  isNumbered: boolean
  onPress: () => void
  /** When a finger stays on it. */
  onHold?: () => void
}

export function GalleryTile({ item, isOfStation, duration, place, isNumbered, onPress, onHold }: Props) {
  const { t } = useTranslation()
  const { name, path, size } = item
  const isFilm = isVideo(path)
  return (
    <div className={css.tile}>
      <button
        type="button"
        className={css.photo}
        aria-label={name}
        aria-pressed={place === undefined ? undefined : place > 0}
        {...useHold(onHold)}
        onClick={onPress}
        onLoadCapture={fit}
        onLoadedMetadataCapture={fit}
      >
        {isOfStation && isFilm ? <Media address={path} /> : <Picture item={item} />}
        {isFilm && (
          <span className={css.play}>
            <Icon name="play" filled size={16} />
          </span>
        )}
        {isNumbered && !!place && <b className={css.place}>{place}</b>}
        <span className={css.facts}>
          {isFilm && <span data-text>{duration ?? `${t('LOADING')}...`}</span>}
          {size && <span data-text>{`${size} ${t('MEGABYTE')}`}</span>}
        </span>
      </button>
      {isOfStation && <QRCode text={path} className={css.code} />}
    </div>
  )
}

/** The button gets the shape of what it shows. */
function fit({ target, currentTarget }: SyntheticEvent<HTMLElement>) {
  const [width, height] =
    target instanceof HTMLVideoElement
      ? [target.videoWidth, target.videoHeight]
      : target instanceof HTMLImageElement
        ? [target.naturalWidth, target.naturalHeight]
        : []
  if (width && height) currentTarget.style.setProperty('--shape', String(width / height))
}

/** The small picture, or the file itself when there is none. */
export function Picture({ item: { name, path, thumbnail } }: { item: GalleryItem }) {
  const [failed, setFailed] = useState(0)
  const [wanted, setWanted] = useState(false)
  const racing = useIsRacing()
  // Nobody sees what only flies past, and loading it would hold up the list.
  if (!wanted && !racing) setWanted(true)
  if (!wanted) return null

  const small = thumbnail || `${externalFiles}/gallery/thumbnails/${thumbnailName(name)}`
  const address = [...new Set([small, path])][failed]
  const onError = () => setFailed(failed + 1)
  if (!address) return <Icon name="picture" />
  if (isVideo(address)) return <video src={fileAddress(address)} muted preload="metadata" onError={onError} />
  return <img src={fileAddress(address)} alt="" decoding="async" onError={onError} />
}
