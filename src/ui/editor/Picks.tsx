import type { ReactNode, Ref } from 'react'
import css from './Picks.module.css'

type Props = {
  title: string
  /** More than the panel is wide: they stand closer, and begin at its edge. */
  many?: boolean
  /** Each is a `Pick`, or a line between two groups. */
  children: ReactNode
  ref?: Ref<HTMLDivElement>
}

/** The choices in the panel of an editor. */
export const Picks = ({ title, many, children, ref }: Props) => (
  <>
    <h2>{title}</h2>
    <div ref={ref} className={`${css.picks} ${many ? css.many : ''}`}>
      {children}
    </div>
  </>
)
