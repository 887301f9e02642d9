/*
 * Shows a notice while uploads are forbidden, until the operator has closed it.
 */
import { useState } from 'react'
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'

/** Tells why nothing goes online, each time that the event forbids it. */
export function UploadsDisabled() {
  const { t } = useTranslation()
  const disabled = usePreference('gdprDisableUploads')
  // Reset during rendering once uploads are allowed again. Without that, a notice closed once
  // would stay away when they are forbidden a second time.
  const [read, setRead] = useState(false)
  if (read && !disabled) setRead(false)
  return (
    <SettingsBottomSheet
      infoWindow
      show={disabled && !read}
      title={t('SESSION_ALERT_4K_TITLE')}
      value={t('QUEUE_GDPR_UPLOAD_DISABLED_WARNING')}
      infoButtons={[{ title: t('BTN_OK'), onPress: () => setRead(true) }]}
      onClose={() => setRead(true)}
    />
  )
}
