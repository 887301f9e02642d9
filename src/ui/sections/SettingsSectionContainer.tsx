import type { ReactNode } from 'react'
import css from './SettingsSectionContainer.module.css'

/** The box around the rows of one section. */
export const SettingsSectionContainer = ({ children }: { children: ReactNode }) => (
  <section className={css.section}>{children}</section>
)
