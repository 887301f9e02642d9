import type { ReactNode } from 'react'
import { fileAddress } from '../../platform/files.ts'
import { Loader } from '../../ui/Loader.tsx'
import css from './Status.module.css'

type Props = {
  onPicture: boolean
  /** A picture of what the guests turn into. */
  goal?: string
  children: ReactNode
}

/** What the booth is doing: alone in the middle of a page, or below the faces of guests who are in view. */
export const Status = ({ onPicture, goal, children }: Props) => (
  <output
    className={`${css.status} ${onPicture ? css.onPicture : ''} ${goal ? css.withGoal : ''}`}
    data-below-picture={(onPicture && !goal) || undefined}
  >
    {goal ? (
      <span className={css.goal}>
        <img src={fileAddress(goal)} alt="" />
        <Loader big />
      </span>
    ) : (
      <Loader big />
    )}
    {goal ? <b>{children}</b> : children}
  </output>
)
