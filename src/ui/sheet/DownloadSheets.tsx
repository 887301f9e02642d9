import { useTranslation } from '../../i18n/i18n.ts'
import { ErrorSheet } from './ErrorSheet.tsx'
import { LoaderSheet } from './LoaderSheet.tsx'
import { SettingsBottomSheet } from './SettingsBottomSheet.tsx'

export type DownloadStep = 'question' | 'loading' | 'failure'

type Props = {
  /** What is shown, if anything. */
  step?: DownloadStep
  /** The question. */
  title: string
  value: string
  /** It may take minutes, and goes on without this page: the way back stays open. */
  modeless?: boolean
  onDownload: () => void
  onClose: () => void
}

/** Asks before files are fetched that operators choose from, and shows the wait and a failure. */
export function DownloadSheets({ step, title, value, modeless, onDownload, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <SettingsBottomSheet
        alert
        title={title}
        value={value}
        buttonText={t('BTN_DOWNLOAD')}
        show={step === 'question'}
        onClose={onClose}
        onConfirm={onDownload}
      />
      <LoaderSheet
        modeless={modeless}
        title={`${t('EXTERNAL_SCREEN_DOWNLOADING_FILES')}...`}
        show={step === 'loading'}
      />
      <ErrorSheet text={t('ALERT_DOWNLOAD_NOT_POSSIBLE')} show={step === 'failure'} onClose={onClose} />
    </>
  )
}
