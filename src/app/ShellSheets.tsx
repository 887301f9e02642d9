import { useTranslation } from '../i18n/i18n.ts'
import { hideAlert, useAlert } from '../shell/alert.ts'
import { useProgress } from '../shell/progress.ts'
import { LoaderSheet } from '../ui/sheet/LoaderSheet.tsx'
import { SettingsBottomSheet } from '../ui/sheet/SettingsBottomSheet.tsx'
import { ABANDONED, useIdle } from '../ui/touch/useIdle.ts'
import { onCancelAlert, onConfirmAlert } from './answerAlert.ts'

/** The sheets that lie above every screen and belong to none. */
export const ShellSheets = () => (
  <>
    <AlertSheet />
    <ProgressSheet />
  </>
)

function AlertSheet() {
  const { t } = useTranslation()
  const alert = useAlert()
  useIdle(!!alert, ABANDONED, hideAlert)
  return (
    <SettingsBottomSheet
      alert
      show={!!alert}
      title={alert && t(alert.title)}
      value={alert && t(alert.text)}
      buttonText={alert && t(alert.button)}
      confirmAlertStyle
      onConfirm={onConfirmAlert}
      onClose={onCancelAlert}
    />
  )
}

function ProgressSheet() {
  const { t } = useTranslation()
  const progress = useProgress()
  return <LoaderSheet loaderTextLeft show={!!progress} title={progress ? `${t(progress.title)}...` : ''} />
}
