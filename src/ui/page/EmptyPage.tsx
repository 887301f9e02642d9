import type { ReactNode } from 'react'
import { Icon, type IconName } from '../Icon.tsx'
import css from './EmptyPage.module.css'

/** What a page shows as long as it has nothing to list. */
export const EmptyPage = ({ icon, title, children }: { icon: IconName; title?: string; children: ReactNode }) => (
  <div className={css.empty}>
    <Icon name={icon} size={48} />
    {title && <h2>{title}</h2>}
    <p>{children}</p>
  </div>
)
