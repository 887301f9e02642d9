import { Icon, type IconName } from '../Icon.tsx'
import { useHeldKey } from '../touch/useHeldKey.ts'
import css from './PressableKey.module.css'

type Props = {
  text?: string
  icon?: IconName
  /** What the key does, for those who can't see its icon. */
  label?: string
  onPress: () => void
  /** Once, however long the finger stays; or when it has left, since a closed keyboard would pass the tap on. */
  acts?: 'once' | 'released'
  small?: boolean
  large?: boolean
  active?: boolean
}

/** A key of an on-screen keyboard. The text field keeps its cursor while a finger is on it. */
export function PressableKey({ text, icon, label, onPress, acts, small, large, active }: Props) {
  const held = useHeldKey(onPress, !acts)
  return (
    <button
      type="button"
      tabIndex={-1}
      aria-label={label}
      className={css.key}
      data-size={small ? 'small' : large ? 'large' : undefined}
      data-active={active || undefined}
      {...(acts === 'released' ? {} : held)}
      onMouseDown={(event) => event.preventDefault()}
      // Screen readers press without a pointer.
      onClick={({ detail }) => (detail === 0 || acts === 'released') && onPress()}
    >
      <span className={css.face} data-word={(text && text.length > 1) || undefined}>
        {icon ? <Icon name={icon} /> : text}
      </span>
    </button>
  )
}
