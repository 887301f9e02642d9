import type { ReactNode } from 'react'
import { Icon } from '../Icon.tsx'
import { useHold } from '../touch/useHold.ts'
import css from './ChoiceTile.module.css'

type Props = {
  /** Begins with a picture. */
  children: ReactNode
  /** Absent while none can be chosen. */
  chosen?: boolean
  /** One that answers nothing to a tap has none. */
  onPress?: () => void
  /** When a finger stays on it. */
  onHold?: () => void
}

/** A picture to choose among others. */
export const ChoiceTile = ({ children, chosen, onPress, onHold }: Props) => (
  <button
    type="button"
    className={css.tile}
    aria-pressed={chosen}
    disabled={!onPress}
    {...useHold(onHold)}
    onClick={onPress}
  >
    {children}
    {chosen && (
      <span className={css.mark}>
        <Icon name="check" size={16} />
      </span>
    )}
  </button>
)
