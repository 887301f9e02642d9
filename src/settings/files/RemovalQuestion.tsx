import type { FileRemoval } from '../../event/uploads/fileSettings.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { removeFiles } from './changeFiles.ts'

type Props = { setting: Omit<FileRemoval, 'val'>; show: boolean; onClose: () => void }

/** Asks before the file of a setting is removed. */
export function RemovalQuestion({ setting, show, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      alert
      title={t('CLOSE_EVENT_ALERT_TITLE')}
      value={t('SHARE_DISCARD_CONFIRMATION')}
      confirmAlertStyle
      show={show}
      onClose={onClose}
      onConfirm={() => {
        onClose()
        removeFiles([setting])
      }}
    />
  )
}
