import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

/** Tells a guest that no phone has such a number. */
export function WrongNumber({ show, onClose }: { show: boolean; onClose: () => void }) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t('SHARE_SMS_ERROR_TITLE')}
      value={t('SHARE_SMS_ERROR_TEXT')}
      infoButtons={[{ title: t('BTN_OK'), onPress: onClose }]}
      onClose={onClose}
    />
  )
}
