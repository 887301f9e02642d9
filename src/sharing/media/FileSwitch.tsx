import { KalvionSessionType } from '../../core/enums.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import type { SharingPageParams } from '../sharedResult.ts'
import css from './FileSwitch.module.css'

export type Shown = { usePrintableGifPath: boolean; useMosaicPath: boolean }

type Props = { result: SharingPageParams; onShow: (shown: Shown) => void }

/** Leads from one file of a fresh result to the other: from a burst's film to its still, from a photo to its mosaic. */
export function FileSwitch({ result, onShow }: Props) {
  const { t } = useTranslation()
  const { fromProcessPage, sessionType, printableGifPath, mosaicPath } = result
  const isBurst = sessionType === KalvionSessionType.animatedVideoGif && printableGifPath
  const isTile = sessionType === KalvionSessionType.photo && mosaicPath
  if (!fromProcessPage || !(isBurst || isTile)) return null

  const labels = isBurst
    ? [`${t('MENU_OPTION_ANIMATED_GIF')} ${t('MENU_OPTION_PHOTO')}`, t('MENU_OPTION_VIDEO')]
    : [t('MENU_OPTION_PHOTO'), t('MENU_OPTION_MOSAIC')]
  const active = (isBurst ? !result.usePrintableGifPath : result.useMosaicPath) ? 1 : 0
  return (
    <button
      type="button"
      className={css.switch}
      onClick={() =>
        onShow({ usePrintableGifPath: !!isBurst && active === 1, useMosaicPath: !isBurst && active === 0 })
      }
    >
      {labels.map((label, index) => (
        <span key={label} aria-current={index === active}>
          {label}
        </span>
      ))}
    </button>
  )
}
