/*
 * Asks for confirmation before the chosen files are removed, and leaves the removal itself to the
 * parent's onConfirm.
 */
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

type Props = { show: boolean; onConfirm: () => void; onClose: () => void }

/** The last moment at which the chosen photos are still there. */
export function RemovalSheet({ show, onConfirm, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      alert
      show={show}
      title={t('SETTINGS_REMOVE_SELECTED')}
      value={`${t('SETTINGS_REMOVE_SELECTED_CONFIRM')} ${t('GALLERY_REMOVE_ONLINE')}`}
      confirmAlertStyle
      onConfirm={() => {
        // Closing comes first, so that whatever onConfirm starts or opens comes after the request
        // to close this sheet.
        onClose()
        onConfirm()
      }}
      onClose={onClose}
    />
  )
}
