import css from './SheetButton.module.css'

type Props = {
  title?: string
  /** The accent is the outlined one's colour, as a fill. */
  look: 'filled' | 'outlined' | 'accent' | 'alert'
  /** Drawn as inactive, yet it can be pressed: the action checks its own conditions. */
  pale?: boolean
  onPress: () => void
}

/** The button of information, alert and lock windows. */
export function SheetButton({ title, look, pale, onPress }: Props) {
  return (
    <button type="button" className={`${css.button} ${css[look]} ${pale ? css.pale : ''}`} onClick={onPress}>
      {title}
    </button>
  )
}
