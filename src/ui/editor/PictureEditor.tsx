import type { ReactNode } from 'react'
import css from './PictureEditor.module.css'

type Props = {
  /** Below the picture, or on its left on a lying screen. It never covers what it changes. */
  panel: ReactNode
  /** The panel has more to hold than a few choices. */
  wide?: boolean
  /** The picture, which shows every change. */
  children: ReactNode
}

/** The rest of a page that changes a picture, below its header. */
export const PictureEditor = ({ panel, wide, children }: Props) => (
  <div className={css.editor}>
    <div className={css.stage}>{children}</div>
    <div className={`${css.controls} ${wide ? css.wide : ''}`}>{panel}</div>
  </div>
)
