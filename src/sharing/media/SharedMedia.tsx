import { isVideo } from '../../core/fileTypes.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Media } from '../../ui/Media.tsx'
import { getSharedFile, type SharedResult } from '../sharedResult.ts'
import css from './SharedMedia.module.css'

type Props = {
  result: SharedResult
  /** Fingers are on the picture. Only its screen knows, since its countdown waits for them. */
  zooming: boolean
  onZoom: (zooming: boolean) => void
  /** Told when guests switch to the other file of their result. */
  onShow: (shown: { usePrintableGifPath: boolean; useMosaicPath: boolean }) => void
  /** As long as there is a way back. */
  onRetake?: () => void
}

/** The file that the guests have come for, as large as possible. */
export function SharedMedia({ result, onRetake }: Props) {
  const { t } = useTranslation()
  const path = getSharedFile(result)
  return (
    <section className={css.area}>
      {path &&
        (isVideo(path) ? (
          <Media address={path} resizeMode="contain" />
        ) : (
          <img className={css.picture} src={fileAddress(path)} alt="" />
        ))}
      {onRetake && (
        <button type="button" className={css.retake} onClick={onRetake}>
          <Icon name="retake" size={20} />
          {t('SHARE_RETAKE')}
        </button>
      )}
    </section>
  )
}
