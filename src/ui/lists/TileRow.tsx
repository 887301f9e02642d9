import type { ReactNode } from 'react'
import css from './TileRow.module.css'

/** Tiles side by side, as a row of a `RowList`. All are equally wide, also when the last row lacks some. */
export const TileRow = ({ columns, children }: { columns: number; children: ReactNode }) => (
  <div className={css.row} style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}>
    {children}
  </div>
)
