import { useTranslation } from '../i18n/i18n.ts'
import { SettingsBottomSheet } from '../ui/sheet/SettingsBottomSheet.tsx'

const texts = {
  number: { title: 'SHARE_SMS_ERROR_TITLE', text: 'SHARE_SMS_ERROR_TEXT' },
  address: { title: 'SHARE_EMAIL_ERROR_TITLE', text: 'SHARE_EMAIL_ERROR_TEXT' },
} as const

type Props = { kind?: keyof typeof texts; show: boolean; onClose: () => void }

/** Tells a guest that nobody can have such a phone number, or such an e-mail address. */
export function WrongContact({ kind = 'number', show, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t(texts[kind].title)}
      value={t(texts[kind].text)}
      infoButtons={[{ title: t('BTN_OK'), onPress: onClose }]}
      onClose={onClose}
    />
  )
}
