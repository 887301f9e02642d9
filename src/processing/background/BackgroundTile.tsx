import type { ReactNode } from 'react'
import { Icon } from '../../ui/Icon.tsx'
import css from './BackgroundTile.module.css'

type Props = {
  label: string
  hideLabel?: boolean
  selected?: boolean
  onPress?: () => void
  /** A picture or an icon. */
  children: ReactNode
}

export const BackgroundTile = ({ label, hideLabel, selected = false, onPress, children }: Props) => (
  <button type="button" className={css.tile} aria-label={label} aria-pressed={selected} onClick={onPress}>
    <span className={css.frame}>
      {children}
      {selected && (
        <span className={css.mark}>
          <Icon name="check" size={16} />
        </span>
      )}
    </span>
    {!hideLabel && <span className={css.label}>{label}</span>}
  </button>
)
