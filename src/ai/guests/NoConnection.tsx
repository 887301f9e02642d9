import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

/** The service can't be reached, and there is nothing to choose: the guests read why, and are led back. */
export function NoConnection({ show, onClose }: { show: boolean; onClose: () => void }) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t('ALERT_ERROR')}
      value={t('ALERT_NO_INTERNET_ALT')}
      infoButtons={[{ title: t('BTN_OK'), onPress: onClose }]}
      onClose={onClose}
    />
  )
}
