import type { ReactNode } from 'react'
import css from './Pick.module.css'

type Props = {
  label: string
  selected?: boolean
  onPress: () => void
  /** A picture or an icon. */
  children: ReactNode
}

/** A square choice in the panel of an editor. */
export const Pick = ({ label, selected, onPress, children }: Props) => (
  <button type="button" className={css.pick} aria-pressed={selected} onClick={onPress}>
    <span className={css.box}>{children}</span>
    {label}
  </button>
)
