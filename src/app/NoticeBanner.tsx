import { useTranslation } from '../i18n/i18n.ts'
import { useBanner } from '../shell/banner.ts'
import { Snackbar } from '../ui/Snackbar.tsx'

export function NoticeBanner() {
  const { t, messageText } = useTranslation()
  const { message, title, kind, visible, number } = useBanner()
  return (
    <Snackbar
      key={number}
      visible={visible}
      title={title && t(title)}
      text={messageText(message)}
      success={kind === 'success'}
      error={kind === 'error'}
    />
  )
}
