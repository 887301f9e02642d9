import { Icon, type IconName } from '../Icon.tsx'
import css from './CapsuleButton.module.css'

type Props = {
  icon: IconName
  text: string
  onPress: () => void
  disabled?: boolean
  /** Without a filling. */
  outlined?: boolean
}

/** A button of the operator's editors, beside or above others. */
export const CapsuleButton = ({ icon, text, onPress, disabled, outlined }: Props) => (
  <button type="button" className={`${css.capsule} ${outlined ? css.line : ''}`} disabled={disabled} onClick={onPress}>
    <Icon name={icon} size={18} />
    {text}
  </button>
)
