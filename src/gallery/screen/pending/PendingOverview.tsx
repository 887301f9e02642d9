/*
 * Shows the counts of files under way in two tabs, and sets the uploads going when it appears. The
 * counts come in as props, so only the chosen tab is state here.
 */
import { useEffect, useState } from 'react'
import { SharingAction } from '../../../core/enums.ts'
import { useTranslation, withCount } from '../../../i18n/i18n.ts'
import { SendOutQueue } from '../../../queue/SendOutQueue.ts'
import { SettingsTabMenu } from '../../../ui/page/SettingsTabMenu.tsx'
import css from './PendingOverview.module.css'

/**
 * The upload counts can overlap and needn't add up to the queue: a file whose upload failed and
 * isn't online is in both pendingUpload and failedUpload.
 */
type Props = { pendingDownload: number; pendingUpload: number; successUpload: number; failedUpload: number }

/** How many files are still to come, from the cloud and to it. Whoever looks wants the uploads to go on. */
export function PendingOverview({ pendingDownload, pendingUpload, successUpload, failedUpload }: Props) {
  const { t } = useTranslation()
  const [activeTab, setActiveTab] = useState<'download' | 'upload'>('download')
  // The empty list ties this to mounting, not to each new count. A queue that is already being
  // processed is left alone, and the pass started here is limited to the aws action.
  useEffect(() => {
    if (!SendOutQueue.shared.isProcessing) SendOutQueue.shared.sendOutQueue([SharingAction.aws])
  }, [])

  // At 0 the tab shows its bare text, while the row below still shows the 0.
  const label = (text: string, count: number) => (count > 0 ? withCount(text, count) : text)
  return (
    <div className={css.overview}>
      <SettingsTabMenu
        noHorizontalPadding
        menuItems={[
          { value: 'download', label: label(t('BTN_DOWNLOAD'), pendingDownload) },
          { value: 'upload', label: label(t('BTN_UPLOAD'), pendingUpload) },
        ]}
        activeTab={activeTab}
        activeItemChanged={setActiveTab}
      />
      <dl>
        {activeTab === 'download' ? (
          <Row title={t('GALLERY_PENDING_DOWNLOADS')} count={pendingDownload} />
        ) : (
          <>
            <Row title={t('GALLERY_SUCCESSFUL_UPLOADS')} count={successUpload} look={css.successful} />
            <Row title={t('GALLERY_PENDING_UPLOADS')} count={pendingUpload} />
            <Row title={t('GALLERY_FAILED_UPLOADS')} count={failedUpload} look={css.failed} />
          </>
        )}
      </dl>
    </div>
  )
}

const Row = ({ title, count, look }: { title: string; count: number; look?: string }) => (
  <div className={look}>
    <dt>{title}</dt>
    <dd>{count}</dd>
  </div>
)
