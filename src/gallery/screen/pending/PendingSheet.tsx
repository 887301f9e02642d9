/*
 * Puts the pending counts in a sheet with a way to the queue. Downloads are counted by the parent,
 * uploads here; these are spread into PendingOverview, so the names from useUploadCounts have to
 * match its props.
 */
import { useTranslation } from '../../../i18n/i18n.ts'
import { SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { PendingOverview } from './PendingOverview.tsx'
import { useUploadCounts } from './uploadCounts.ts'

type Props = { show: boolean; pendingDownload: number; onQueue: () => void; onClose: () => void }

export function PendingSheet({ show, pendingDownload, onQueue, onClose }: Props) {
  const { t } = useTranslation()
  const uploads = useUploadCounts()
  // Closes this sheet before the parent is asked to show the queue.
  function navToQueue() {
    onClose()
    onQueue()
  }
  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t('GALLERY_PENDING_DOWNLOAD_TITLE')}
      infoComponent={<PendingOverview pendingDownload={pendingDownload} {...uploads} />}
      infoButtons={[
        { title: t('CLOSE_EVENT_MANAGE_QUEUE'), altStyle: true, onPress: navToQueue },
        { title: t('BTN_DONE'), normalStyle: true, onPress: onClose },
      ]}
      onClose={onClose}
    />
  )
}
