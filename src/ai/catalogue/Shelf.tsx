import { useVirtualizer } from '@tanstack/react-virtual'
import { type ReactNode, useRef } from 'react'
import { Icon } from '../../ui/Icon.tsx'
import { type LayoutVariant, useLayoutVariant } from '../../ui/layout.ts'
import css from './Shelf.module.css'

/** How wide a tile is. */
const widths: Record<LayoutVariant, number> = { portrait: 112, landscape: 150, tablet: 150, 'tablet-landscape': 200 }
const GAP = 10

type Props<Item> = {
  title: string
  items: readonly Item[]
  draw: (item: Item) => ReactNode
  onOpen: () => void
}

/** A category of a catalogue: a row of tiles that scrolls sideways. It draws only those in view. */
export function Shelf<Item extends { readonly key: string | number }>({ title, items, draw, onOpen }: Props<Item>) {
  const row = useRef<HTMLDivElement>(null)
  const width = widths[useLayoutVariant()]
  const { getVirtualItems, getTotalSize } = useVirtualizer({
    horizontal: true,
    count: items.length,
    getScrollElement: () => row.current,
    estimateSize: () => width,
    gap: GAP,
    // The first tiles needn't wait until the row knows its width.
    initialRect: { width: innerWidth, height: innerHeight },
  })
  const inView = getVirtualItems()
  return (
    <section>
      <button type="button" className={css.title} onClick={onOpen}>
        {title}
        <Icon name="arrow" size={20} />
      </button>
      <div ref={row} className={css.row}>
        <div className={css.tiles} style={{ gap: GAP, width: getTotalSize(), paddingLeft: inView[0]?.start }}>
          {inView.map(({ index }) => {
            const item = items[index]
            return (
              item && (
                <div key={item.key} className={css.tile} style={{ width }}>
                  {draw(item)}
                </div>
              )
            )
          })}
        </div>
      </div>
    </section>
  )
}
