import { useSyncExternalStore } from 'react'
import { useTranslation } from '../../i18n/i18n.ts'
import { useIsFocused } from '../../shell/navigation.ts'
import { ErrorSheet } from '../../ui/sheet/ErrorSheet.tsx'
import { SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { ABANDONED, useIdle } from '../../ui/touch/useIdle.ts'
import type { ProcessingRun } from '../ProcessingRun.ts'

type Props = {
  processing: ProcessingRun
  /** Nobody answers whether to go on waiting. */
  onAbandoned?: () => void
}

/** Tells the guests that it did not work, or takes long. Each screen over the waiting draws it: it shows on the top one. */
export function ProcessingAlerts({ processing, onAbandoned = () => processing.abandon() }: Props) {
  const { t } = useTranslation()
  const { stage } = useSyncExternalStore(processing.onChange, processing.getState)
  const focused = useIsFocused()
  const isLate = stage === 'late' && focused
  const hasFailed = stage === 'failed' && focused
  useIdle(isLate, ABANDONED, onAbandoned)
  useIdle(hasFailed, ABANDONED, () => processing.leave())
  return (
    <>
      <ErrorSheet text={t('PROCESS_ALERT_PROCESSING_ERROR')} show={hasFailed} onClose={() => processing.leave()} />
      <SettingsBottomSheet
        alert
        confirmAlertStyle
        show={isLate}
        title={t('LEAVE_WARNING_TITLE')}
        value={t('PROCESS_ALERT_PROCESSING_TIMEOUT')}
        buttonText={t('BTN_BACK')}
        cancelText={t('PROCESS_ALERT_KEEP_WAITING')}
        onConfirm={() => processing.giveUp()}
        onClose={() => processing.keepWaiting()}
      />
    </>
  )
}
