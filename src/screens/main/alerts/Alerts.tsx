/*
 * Keeps a sheet mounted for each entry of the alerts table and opens the one whose name the caller
 * passes as `shown`. `Alert` turns its entry into a loader sheet or an info sheet with buttons. A
 * button goes through the one shared guard, then tells `notices` to drop the name, and the
 * caller's next `shown` brings up the following notice.
 */
import { useFromPreferences } from '../../../core/preferences.ts'
import { useTranslation } from '../../../i18n/i18n.ts'
import { LoaderSheet } from '../../../ui/sheet/LoaderSheet.tsx'
import { type InfoButton, SettingsBottomSheet } from '../../../ui/sheet/SettingsBottomSheet.tsx'
import { useTapGuard } from '../../../ui/touch/useTapGuard.ts'
import { type AlertName, alerts, type Notices } from './alerts.ts'

type Props = {
  /** The notice that shows, and what follows its text. */
  shown?: { name: AlertName; detail?: string }
  notices: Notices
}

/** The notices of the main screen. One that is closed sinks while the next one rises. */
export function Alerts({ shown, notices }: Props) {
  // A double tap would close the next notice too, before anybody has read it.
  const guard = useTapGuard(500)
  return (Object.keys(alerts) as AlertName[]).map((name) => (
    <Alert
      key={name}
      name={name}
      show={name === shown?.name}
      detail={shown?.detail}
      notices={notices}
      guard={(action) => guard(action)}
    />
  ))
}

type AlertProps = {
  name: AlertName
  show: boolean
  detail?: string
  notices: Notices
  guard: (act: () => void) => void
}

function Alert({ name, show, detail = '', notices, guard }: AlertProps) {
  const { t } = useTranslation()
  const isLocked = useFromPreferences(({ qrRequired, passwordRequired }) => qrRequired || passwordRequired)
  const { title, text, button, remedies = [], onClose } = alerts[name]
  // A notice without text gets no buttons and no way to close it. The hooks stand above this
  // return, so their order is the same on either path.
  if (!text) return <LoaderSheet show={show} title={t(title) + detail} />

  const close = () =>
    guard(() => {
      notices.closeAlert(name)
      onClose?.()
    })

  const buttons: InfoButton[] = []
  if (button) buttons.push({ title: t(button), onPress: close })
  for (const { title, open, inSettings, keepsNotice } of remedies) {
    // With a QR code or password required, noAIScene keeps only its OK button.
    if (inSettings && isLocked) continue
    const press = () =>
      guard(() => {
        // Closing comes before opening: if the remedy shows this same notice again, a later close
        // would take it away.
        if (!keepsNotice) notices.closeAlert(name)
        open(notices)
      })
    buttons.push({ title: t(title), onPress: press })
  }

  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t(title)}
      value={t(text) + detail}
      infoButtons={buttons}
      onClose={close}
    />
  )
}
