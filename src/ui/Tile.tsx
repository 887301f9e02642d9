import type { ReactNode } from 'react'
import { Icon, type IconName } from './Icon.tsx'
import css from './Tile.module.css'

type Props = {
  /** What the button does, for those who can't see its icon. */
  label: string
  icon?: IconName
  iconFilled?: boolean
  /** In place of the icon, or after it. */
  children?: ReactNode
  onPress?: () => void
  disabled?: boolean
  /** Colours in place of the theme's. */
  color?: string
  background?: string
  className?: string
}

/** The square button of headers. */
export function Tile({
  label,
  icon,
  iconFilled,
  children,
  onPress,
  disabled,
  color,
  background,
  className = '',
}: Props) {
  return (
    <button
      type="button"
      aria-label={label}
      className={`${css.tile} ${className}`}
      style={{ color, background }}
      disabled={disabled}
      onClick={onPress}
    >
      {icon && <Icon name={icon} filled={iconFilled} className={css.icon} />}
      {children}
    </button>
  )
}
