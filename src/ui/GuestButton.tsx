import type { ReactNode } from 'react'
import css from './GuestButton.module.css'

type Props = {
  children: ReactNode
  onPress: () => void
  disabled?: boolean
  /** For dark pictures and dark surfaces. */
  onDark?: boolean
}

/** The one main button of a screen for guests. */
export function GuestButton({ children, onPress, disabled, onDark }: Props) {
  return (
    <button type="button" className={`${css.button} ${onDark ? css.onDark : ''}`} disabled={disabled} onClick={onPress}>
      {children}
    </button>
  )
}
