import { useTranslation } from '../../i18n/i18n.ts'
import { SettingsBottomSheet } from './SettingsBottomSheet.tsx'

type Props = { text: string; show: boolean; onClose: () => void }

/** Tells why something can't be done. */
export function ErrorSheet({ text, show, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      infoWindow
      title={t('ALERT_ERROR')}
      value={text}
      infoButtons={[{ title: t('BTN_OK'), onPress: onClose }]}
      show={show}
      onClose={onClose}
    />
  )
}
