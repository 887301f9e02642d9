import { Switch } from '../Switch.tsx'
import rows from './SettingsRow.module.css'
import { SettingsTitleRow } from './SettingsTitleRow.tsx'

type Props = {
  title: string
  description?: string | null
  value: boolean | null | undefined
  onToggle?: () => void
  /** Takes the tap in place of `onToggle`. */
  onPress?: () => void
  disabled?: boolean
}

/** A setting that is on or off. It shows `value` and nothing else: whoever handles the tap changes the setting. */
export function SettingsRowSwitch({ title, description, value, onToggle, onPress, disabled }: Props) {
  return (
    <button
      type="button"
      role="switch"
      aria-checked={!!value}
      className={rows.row}
      disabled={disabled}
      onClick={() => (onPress ?? onToggle)?.()}
    >
      <SettingsTitleRow title={title} description={description} />
      <Switch on={!!value} />
    </button>
  )
}
