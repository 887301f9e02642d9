import type { ReactNode } from 'react'
import { Icon } from '../Icon.tsx'
import css from './PageRow.module.css'
import rows from './SettingsRow.module.css'

type Props = {
  icon?: ReactNode
  title?: string
  /** The part of the menu that the page belongs to. */
  section?: string
  /** Stands at the end in place of the arrow. */
  end?: ReactNode
  /** Of a row that is on or off. */
  pressed?: boolean
  /** Without it, only what stands at the end can be touched. */
  onPress?: () => void
}

/** A line that leads to a settings page, or to something on one. */
export function PageRow({ icon, title, section, end, pressed, onPress }: Props) {
  const look = `${rows.row} ${css.row}`
  const content = (
    <>
      {icon}
      <b className={css.title}>{title}</b>
      <span className={css.section}>{section}</span>
      {end ?? <Icon name="arrow" size={20} className={css.arrow} />}
    </>
  )
  if (!onPress) return <div className={look}>{content}</div>
  return (
    <button type="button" aria-pressed={pressed} className={look} onClick={onPress}>
      {content}
    </button>
  )
}
