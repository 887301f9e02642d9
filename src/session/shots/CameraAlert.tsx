import { updatePreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { config } from '../../platform/config.ts'
import { open } from '../../platform/internet/links.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { PageProps } from '../stagePages.tsx'
import { useAbandoned } from '../useAbandoned.ts'

/** An attached camera doesn't answer: whoever looks after the booth reads what to do, and the session ends. */
export function CameraAlert({ session }: PageProps) {
  const { t } = useTranslation()
  const leave = () => session.onBack(false)
  useAbandoned(session, leave)
  if (session.camera.alert === 'goPro') {
    return (
      <SettingsBottomSheet
        alert
        show
        title={t('ALERT_ERROR')}
        value={t('SESSION_GOPRO_ERROR_TEXT')}
        buttonText={t('SETTING_VIDEO_MORE_INFO_ERROR')}
        cancelText={t('TOOLTIP_BUTTON')}
        onConfirm={() => open(config.GOPRO_HELP_URL)}
        onClose={leave}
      />
    )
  }
  const leaveDSLR = () => {
    // The next session asks for it anew.
    updatePreferences({ dslrConnectedCamera: '' })
    leave()
  }
  return <ErrorSheet text={t('DSLR_ALERT_ERROR_CONNECTION')} show onClose={leaveDSLR} />
}
