import { useTranslation } from '../../i18n/i18n.ts'
import { Icon } from '../Icon.tsx'
import { Loader } from '../Loader.tsx'
import css from './DeviceStatusRow.module.css'

type Props = {
  /** What the status is about: a printer's name, an address. */
  value: string
  isActive: boolean
  isLoading?: boolean
  errorConnecting?: boolean
  /** What a device says that tells more than whether it is connected. */
  report?: string
  allowRetry?: boolean
  onRetry?: () => void
}

/** Says whether a device is connected. */
export function DeviceStatusRow({ value, isActive, isLoading, errorConnecting, report, allowRetry, onRetry }: Props) {
  const { t } = useTranslation()
  const [dot, text] = errorConnecting
    ? [css.offline, report ?? t('SETTING_PRINTER_QUENVAR_ERROR_CONNECTING')]
    : isLoading
      ? [css.unknown, `${t('SETTING_PRINTER_QUENVAR_CONNECTING')}...`]
      : isActive
        ? [css.online, report ?? t('SETTING_PRINTER_QUENVAR_CONNECTED')]
        : [css.unknown, t('SETTING_PRINTER_QUENVAR_NOT_CONNECTED')]
  return (
    <div className={css.row}>
      <div className={css.status}>
        <span className={css.sign}>{isLoading ? <Loader /> : <i className={`${css.dot} ${dot}`} />}</span>
        <span>
          {value}: {text}
        </span>
      </div>
      {allowRetry && (
        <button type="button" aria-label={t('LABEL_RETRY')} className={css.retry} onClick={onRetry}>
          <Icon name={isLoading ? 'close' : 'refresh'} size={20} />
        </button>
      )}
    </div>
  )
}
