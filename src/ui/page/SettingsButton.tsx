import css from './SettingsButton.module.css'

type Props = {
  text: string
  onPress: () => void
  disabled?: boolean
  /** The quieter look of the second of two buttons. */
  altStyle?: boolean
}

/** The text button of sheets and settings screens. It doesn't guard against double taps: whoever needs that adds it. */
export function SettingsButton({ text, onPress, disabled, altStyle }: Props) {
  return (
    <button type="button" className={`${css.button} ${altStyle ? css.alt : ''}`} disabled={disabled} onClick={onPress}>
      {text}
    </button>
  )
}
