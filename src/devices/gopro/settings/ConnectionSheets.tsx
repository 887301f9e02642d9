import { useTranslation } from '../../../i18n/i18n.ts'
import { config } from '../../../platform/config.ts'
import { open } from '../../../platform/internet/links.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { ManageGoPro } from '../ManageGoPro.ts'

export type ConnectionSheet = 'searching' | 'method' | 'wifiOff' | 'connecting' | 'failed'

type Props = {
  shown: ConnectionSheet | undefined
  show: (sheet?: ConnectionSheet) => void
  onChoose: (method: 'wired' | 'wireless') => void
}

/** What operators read and choose on the way to a GoPro. */
export function ConnectionSheets({ shown, show, onChoose }: Props) {
  const { t } = useTranslation()
  const close = () => show()
  const askAgain = () => show('method')
  return (
    <>
      <SettingsBottomSheet
        loader
        show={shown === 'searching'}
        title={t('SETTINGS_CAMERA_GOPRO_SEARCHING')}
        onClose={close}
      />
      <SettingsBottomSheet
        infoWindow
        show={shown === 'method'}
        title={t('SETTING_CAMERA_GOPRO_QUESTION')}
        value={t('SETTING_CAMERA_GOPRO_SELECT_TEXT')}
        infoButtons={[
          { title: t('SETTING_CAMERA_GOPRO_SELECT_WIRED'), onPress: () => onChoose('wired') },
          { title: t('SETTING_CAMERA_GOPRO_SELECT_WIRELESS'), onPress: () => onChoose('wireless') },
        ]}
        onClose={close}
      />
      <SettingsBottomSheet
        infoWindow
        show={shown === 'wifiOff'}
        title={t('SETTING_CAMERA_GOPRO_WIFI_DISABLED')}
        value={t('SETTING_CAMERA_GOPRO_WIFI_DISABLED_TEXT')}
        infoButtons={[{ title: t('BTN_OK'), onPress: askAgain }]}
        onClose={askAgain}
      />
      {/* A camera that keeps silent is waited for no longer than its operator wants. */}
      <SettingsBottomSheet
        loader
        show={shown === 'connecting'}
        title={t('SETTINGS_CONNECING_TO_GOPRO')}
        onClose={() => ManageGoPro.shared.disconnectDevice()}
      />
      <SettingsBottomSheet
        alert
        show={shown === 'failed'}
        title={t('ALERT_ERROR')}
        value={t('SETTING_CAMERA_GOPRO_ERROR_CONNECTING_WIRED')}
        buttonText={t('SETTING_CAMERA_GOPRO_ERROR_CONNECTING_WIFI_BUTTON')}
        cancelText={t('TOOLTIP_BUTTON')}
        onConfirm={() => open(config.GOPRO_HELP_URL)}
        onClose={close}
      />
    </>
  )
}
