import type { ComponentProps } from 'react'
import { Icon, type IconName } from '../Icon.tsx'
import css from './GuestField.module.css'

type Props = ComponentProps<'input'> & { icon?: IconName }

/** The large text field of guest screens. It never offers what guests before have typed. */
export const GuestField = ({ icon, className = '', ...input }: Props) => (
  <label className={`${css.field} ${className}`}>
    {icon && <Icon name={icon} className={css.icon} />}
    <input type="text" autoComplete="off" autoCapitalize="none" autoCorrect="off" spellCheck={false} {...input} />
  </label>
)
