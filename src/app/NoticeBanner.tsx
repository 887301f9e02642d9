import { useTranslation } from '../i18n/i18n.ts'
import { useBanner } from '../shell/banner.ts'
import { Snackbar } from '../ui/Snackbar.tsx'

export function NoticeBanner() {
  const { messageText } = useTranslation()
  const { message, kind, visible, number } = useBanner()
  return (
    <Snackbar
      key={number}
      visible={visible}
      text={messageText(message)}
      success={kind === 'success'}
      error={kind === 'error'}
    />
  )
}
