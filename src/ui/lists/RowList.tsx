import { useVirtualizer } from '@tanstack/react-virtual'
import { createContext, memo, type ReactNode, type UIEvent, useCallback, useContext, useRef, useState } from 'react'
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
  const { getTotalSize, getVirtualItems, measureElement, isScrolling } = useVirtualizer({
    count: rows.length,
    getScrollElement: () => list.current,
    estimateSize: () => rowHeight,
    getItemKey: useCallback((index: number) => rows[index]?.key ?? index, [rows]),
    paddingEnd: endSpace,
    // The first rows needn't wait until the list knows its height.
    initialRect: { width: innerWidth, height: innerHeight },
  })
  const speed = useSpeed()
  return (
    <div ref={list} className={css.list} onScroll={speed.follow}>
      <RacingContext value={isScrolling && speed.isRacing}>
        <div className={css.rows} style={{ height: getTotalSize() }}>
          {getVirtualItems().map(({ key, index, start }) => (
            <div
              key={key}
              ref={measureElement}
              data-index={index}
              className={css.place}
              style={{ transform: `translateY(${start}px)` }}
            >
              <FlatListItem disableAnimation={disableAnimation}>
                {rows[index] && <Row row={rows[index]} drawRow={drawRow as (row: unknown) => ReactNode} />}
              </FlatListItem>
            </div>
          ))}
        </div>
      </RacingContext>
    </div>
  )
}

/** Scrolling draws the new rows and leaves the others as they are. */
const Row = memo(<Row,>({ row, drawRow }: { row: Row; drawRow: (row: Row) => ReactNode }) => drawRow(row))

/** In points a millisecond: nobody recognises what flies past. */
const RACING = 3

const RacingContext = createContext(false)

/** Whether the list around a component moves so quickly that pictures can wait. */
export const useIsRacing = () => useContext(RacingContext)

function useSpeed() {
  const last = useRef({ top: 0, time: 0 })
  const [isRacing, setRacing] = useState(false)
  function follow({ currentTarget: { scrollTop: top }, timeStamp: time }: UIEvent) {
    const speed = Math.abs(top - last.current.top) / (time - last.current.time)
    last.current = { top, time }
    setRacing(speed > RACING)
  }
  return { isRacing, follow }
}
