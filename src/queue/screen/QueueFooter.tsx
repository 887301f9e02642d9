/*
 * Works out a single button from the tab, the state of the transfers and the selection, and draws
 * it below the list. The pending tab offers sending out or stopping, the other tabs reuploading,
 * or deleting while rows are being chosen. The sheets of the send-out dialogue are drawn next to
 * the footer.
 */
import { usePreference } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { GuestButton } from '../../ui/guests/GuestButton.tsx'
import css from './QueueScreen.module.css'
import type { Tab } from './tables.ts'
import { useSendOut } from './useSendOut.tsx'
import type { useTransfers } from './useTransfers.ts'

type Props = {
  activeTab: Tab
  uploads: ReturnType<typeof useTransfers>
  /** Something waits to be sent. */
  isPending: boolean
  /** Something could go online again. */
  hasFiles: boolean
  /** How many rows are chosen, while some can be. */
  selected?: number
  onReupload: () => void
  onDelete: () => void
}

/** The one thing that can be done with the whole list. */
export function QueueFooter({ activeTab, uploads, isPending, hasFiles, selected, onReupload, onDelete }: Props) {
  const { t } = useTranslation()
  const { checking, checkSendOut, sendOutSheets } = useSendOut()
  const uploadsDisabled = usePreference('gdprDisableUploads')
  const { online, sending, busy, buttonCancelUpload } = uploads

  function getButton() {
    if (activeTab === 'pending') {
      // Comes before the send-out case, so a run can be stopped even when the connection is gone.
      if (sending) return { text: t('QUEUE_STOP_REUPLOAD'), enabled: true, onPress: buttonCancelUpload }
      return { text: `${t('QUEUE_SEND_OUT')}...`, enabled: online && isPending && !checking, onPress: checkSendOut }
    }
    // Compared with undefined because 0 means that choosing has begun with no row chosen yet: the
    // delete button then shows "(0)" and is disabled.
    if (selected !== undefined) {
      return { text: `${t('BTN_DELETE_FILES')} (${selected})`, enabled: selected > 0, onPress: onDelete }
    }
    const enabled = online && hasFiles && !checking && !busy && !uploadsDisabled
    return { text: t('QUEUE_REUPLOAD'), enabled, onPress: onReupload }
  }

  const { text, enabled, onPress } = getButton()
  return (
    <>
      <footer className={css.footer}>
        <GuestButton disabled={!enabled} onPress={onPress}>
          {text}
        </GuestButton>
      </footer>
      {sendOutSheets}
    </>
  )
}
