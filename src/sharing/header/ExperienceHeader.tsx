import type { CSSProperties } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { fileAddress } from '../../platform/files.ts'
import { Icon } from '../../ui/Icon.tsx'
import type { ExperienceLook } from '../look.ts'
import css from './ExperienceHeader.module.css'

type Props = {
  look: ExperienceLook
  /** Absent once the guests have shared their file. */
  onClose?: () => void
  onConfirm: () => void
}

/** The header that experiences draw in place of the booth's: a bar in the middle of the upper edge. */
export function ExperienceHeader({ look, onClose, onConfirm }: Props) {
  const { t } = useTranslation()
  const { discard, done, headerContainerColor, headerIcons, headerTextColor } = look
  const colors = { '--icons': headerIcons, '--title': headerTextColor } as CSSProperties
  return (
    <header className={css.bar} style={{ ...colors, background: toBackground(headerContainerColor) }}>
      <button type="button" aria-label={t('LABEL_CLOSE')} disabled={!onClose} onClick={onClose}>
        {discard ? (
          <span className={css.discard} style={{ maskImage: `url("${fileAddress(discard)}")` }} />
        ) : (
          <Icon name="close" size={30} />
        )}
      </button>
      <h1>{t('SHARE')}</h1>
      <button type="button" aria-label={t('SETTINGS_BUTTON_CONFIRM')} onClick={onConfirm}>
        {done ? <img src={fileAddress(done)} alt="" /> : <Icon name="check" size={30} />}
      </button>
    </header>
  )
}

/** Several colours run from the lower left to the upper right. */
const toBackground = (bar: ExperienceLook['headerContainerColor']) =>
  typeof bar === 'object' && bar.length > 1 ? `linear-gradient(to top right, ${bar.join()})` : bar?.toString()
