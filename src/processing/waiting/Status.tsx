import type { ReactNode } from 'react'
import { Loader } from '../../ui/Loader.tsx'
import css from './Status.module.css'

/** What the booth is doing: alone in the middle of a page, or below the faces of guests who are in view. */
export const Status = ({ onPicture, children }: { onPicture: boolean; children: ReactNode }) => (
  <output className={`${css.status} ${onPicture ? css.onPicture : ''}`}>
    <Loader big />
    {children}
  </output>
)
