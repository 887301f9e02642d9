/*
 * Scrolls through the rows with a virtualizer. An inner block as high as all rows together gives
 * the scroll bar its range, and the rows drawn are shifted to their places inside it.
 */
import { useVirtualizer } from '@tanstack/react-virtual'
import { type ReactNode, useCallback, useRef } from 'react'
import { FlatListItem } from '../../ui/FlatListItem.tsx'
import css from './QueueScreen.module.css'
import type { QueueRow } from './rows.ts'

type Props = { rows: readonly QueueRow[]; drawRow: (row: QueueRow) => ReactNode }

/** Draws only the rows in view: after an evening there are thousands. */
export function RowList({ rows, drawRow }: Props) {
  const list = useRef<HTMLDivElement>(null)
  // Measured heights are kept by the row's key and not by its index, so they stay with their row
  // when the order changes.
  const { getTotalSize, getVirtualItems, measureElement } = useVirtualizer({
    count: rows.length,
    getScrollElement: () => list.current,
    // Serves until a row is drawn and measured: 1000 unmeasured rows reserve 108000 pixels.
    estimateSize: () => 108,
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
            <FlatListItem>{rows[index] && drawRow(rows[index])}</FlatListItem>
          </div>
        ))}
      </div>
    </div>
  )
}
