import { useVirtualizer } from '@tanstack/react-virtual'
import { type ReactNode, useCallback, useRef } from 'react'
import { FlatListItem } from './FlatListItem.tsx'
import css from './RowList.module.css'

type Props<Row> = {
  rows: readonly Row[]
  drawRow: (row: Row) => ReactNode
  /** About how high a row is. */
  rowHeight: number
  /** Rows neither fade nor grow as they come and go. */
  disableAnimation?: boolean
  /** Room at the end, for what floats over the list. */
  endSpace?: number
}

/** A scrolling list of any length: it draws only the rows in view. */
export function RowList<Row extends { readonly key: string | number }>(props: Props<Row>) {
  const { rows, drawRow, rowHeight, disableAnimation, endSpace } = props
  const list = useRef<HTMLDivElement>(null)
  const { getTotalSize, getVirtualItems, measureElement } = useVirtualizer({
    count: rows.length,
    getScrollElement: () => list.current,
    estimateSize: () => rowHeight,
    paddingEnd: endSpace,
    getItemKey: useCallback((index: number) => rows[index]?.key ?? index, [rows]),
  })
  return (
    <div ref={list} className={css.list}>
      <div className={css.rows} style={{ height: getTotalSize() }}>
        {getVirtualItems().map(({ key, index, start }) => (
          <div
            key={key}
            ref={measureElement}
            data-index={index}
            className={css.place}
            style={{ transform: `translateY(${start}px)` }}
          >
            <FlatListItem disableAnimation={disableAnimation}>{rows[index] && drawRow(rows[index])}</FlatListItem>
          </div>
        ))}
      </div>
    </div>
  )
}
