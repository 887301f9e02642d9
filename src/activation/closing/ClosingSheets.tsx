import { useTranslation } from '../../i18n/i18n.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { LoaderSheet } from '../../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import type { Outcome } from './closeEvent.ts'
import { StatisticsLeft } from './StatisticsLeft.tsx'
import { UnfinishedText } from './UnfinishedText.tsx'
import type { Unfinished } from './unfinished.ts'

/** Which of the sheets is open. */
export type ClosingSheet = 'warning' | 'closing' | Exclude<Outcome, 'left'>

type Props = {
  sheet?: ClosingSheet
  unfinished: Unfinished
  withAlbum: boolean
  /** Closes the event although something would be lost. */
  onForce: () => void
  onClose: () => void
}

export function ClosingSheets({ sheet, unfinished, withAlbum, onForce, onClose }: Props) {
  const { t } = useTranslation()
  return (
    <>
      <SettingsBottomSheet
        alert
        confirmAlertStyle
        show={sheet === 'warning'}
        title={t('CLOSE_EVENT_WARNING_TITLE')}
        infoComponent={
          <p>
            <UnfinishedText {...unfinished} />
            {'\n\n'}
            {t(withAlbum ? 'CLOSE_EVENT_WARNING_DELETE_CONTINUE_TEXT' : 'CLOSE_EVENT_WARNING_KEEP_CONTINUE_TEXT')}
          </p>
        }
        buttonText={t('CLOSE_EVENT_WARNING_CONFIRM')}
        cancelText={t('CLOSE_EVENT_WARNING_CANCEL')}
        onConfirm={onForce}
        onClose={onClose}
      />
      <StatisticsLeft show={sheet === 'statisticsLeft'} onConfirm={onForce} onClose={onClose} />
      <LoaderSheet show={sheet === 'closing'} title={`${t('CLOSE_EVENT_LOADER')}..`} />
      <ErrorSheet text={t('ALERT_NO_INTERNET_ALT')} show={sheet === 'refused'} onClose={onClose} />
    </>
  )
}
