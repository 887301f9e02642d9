import type { ReactNode } from 'react'
import css from './GuestButton.module.css'

type Props = {
  children: ReactNode
  onPress: () => void
  disabled?: boolean
  /** For dark pictures and dark surfaces. */
  onDark?: boolean
  /** Beside the main one. */
  outlined?: boolean
}

/** The one main button of a screen for guests. */
export function GuestButton({ children, onPress, disabled, onDark, outlined }: Props) {
  const look = `${css.button} ${onDark ? css.onDark : ''} ${outlined ? css.outlined : ''}`
  return (
    <button type="button" className={look} disabled={disabled} onClick={onPress}>
      {children}
    </button>
  )
}
