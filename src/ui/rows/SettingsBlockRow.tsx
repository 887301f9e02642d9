import type { ReactNode } from 'react'
import css from './SettingsBlockRow.module.css'

/** A framed text, or whatever a page composes in its place. */
export const SettingsBlockRow = ({ value }: { value?: ReactNode }) => (
  <div className={`${css.block} ${typeof value === 'string' ? css.text : ''}`}>{value}</div>
)
