import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

type Props = { show: boolean; onConfirm: () => void; onClose: () => void }

/** Statistics go with their event. What the backend hasn't got by then is lost. */
export function StatisticsLeft({ show, onConfirm, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      alert
      confirmAlertStyle
      show={show}
      title={t('CLOSE_EVENT_WARNING_TITLE')}
      value={t('CLOSE_EVENT_WARNING_STATISTICS')}
      buttonText={t('CLOSE_EVENT_WARNING_CONFIRM')}
      onConfirm={onConfirm}
      onClose={onClose}
    />
  )
}
