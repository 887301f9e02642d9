/*
 * Asks for confirmation before a result is discarded or taken again. The parent holds the open
 * question and does the work in its callbacks.
 */
import { useTranslation } from '../i18n/i18n.ts'
import { SettingsBottomSheet } from '../ui/sheet/SettingsBottomSheet.tsx'

export type Question = 'discard' | 'retake'

type Props = {
  /**
   * Undefined hides both sheets. They stay mounted and only `show` changes, so the parent has to
   * clear the question itself when it is answered or closed.
   */
  question?: Question
  onDiscard: () => void
  onRetake: () => void
  onClose: () => void
}

/** What guests are asked before their result goes for good. */
export function Questions({ question, onDiscard, onRetake, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <SettingsBottomSheet
        alert
        confirmAlertStyle
        show={question === 'discard'}
        title={t('CLOSE_EVENT_ALERT_TITLE')}
        value={t('SHARE_DISCARD_CONFIRMATION')}
        onConfirm={onDiscard}
        onClose={onClose}
      />
      <SettingsBottomSheet
        infoWindow
        show={question === 'retake'}
        title={t('SHARE_RETAKE')}
        value={t('SHARE_RETAKE_WARNING')}
        infoButtons={[
          { title: t('SHARE_RETAKE_TEXT'), alertStyle: true, onPress: onRetake },
          { title: t('BTN_CANCEL'), altStyle: true, onPress: onClose },
        ]}
        onClose={onClose}
      />
    </>
  )
}
