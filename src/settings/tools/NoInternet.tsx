/*
 * Shows the notice of no internet in a sheet; the caller keeps the state, as both the button and
 * the sheet's own closing only call onClose.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

type Props = { show: boolean; onClose: () => void }

/** For tools that are of little use without internet. */
export function NoInternet({ show, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      infoWindow
      title={t('ALERT_ERROR')}
      value={t('ALERT_NO_INTERNET')}
      infoButtons={[{ title: t('BTN_OK'), onPress: onClose }]}
      show={show}
      onClose={onClose}
    />
  )
}
