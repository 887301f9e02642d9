import { useTranslation } from '../i18n/i18n.ts'
import { Snackbar } from '../ui/Snackbar.tsx'
import { useBanner } from './banner.ts'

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
