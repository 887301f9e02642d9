/*
 * Keeps one sheet for every entry of the alerts table and shows the one whose name is given. All
 * of them stay in the tree, so a sheet can still move out after its notice has ended.
 */
import { useFromPreferences } from '../../core/preferences.ts'
import { useTranslation } from '../../i18n/i18n.ts'
import { type InfoButton, SettingsBottomSheet } from '../../ui/sheet/SettingsBottomSheet.tsx'
import { type AlertName, alerts } from './alerts.ts'

type Props = {
  /** The notice that shows. */
  shown?: AlertName
  onClose: (name: AlertName) => void
}

/** The notices of the main screen. One that is closed sinks while the next one rises. */
export const Alerts = ({ shown, onClose }: Props) =>
  (Object.keys(alerts) as AlertName[]).map((name) => (
    <Alert key={name} name={name} show={name === shown} onClose={() => onClose(name)} />
  ))

function Alert({ name, show, onClose }: { name: AlertName; show: boolean; onClose: () => void }) {
  const { t } = useTranslation()
  // Either kind of code is enough to count as locked.
  const isLocked = useFromPreferences(({ qrRequired, passwordRequired }) => qrRequired || passwordRequired)
  const { title, text, button, remedy } = alerts[name]

  const buttons: InfoButton[] = []
  if (button) buttons.push({ title: t(button), onPress: onClose })
  // A remedy within the settings would lead guests past the code. With qrRequired set its button
  // is left out, while a remedy elsewhere keeps its button.
  if (remedy && !(remedy.inSettings && isLocked)) {
    // The notice is closed first, so it doesn't lie over what the remedy opens.
    const open = () => {
      onClose()
      remedy.open()
    }
    buttons.push({ title: t(remedy.title), onPress: open })
  }

  return (
    <SettingsBottomSheet
      infoWindow
      show={show}
      title={t(title)}
      value={t(text)}
      infoButtons={buttons}
      onClose={onClose}
    />
  )
}
