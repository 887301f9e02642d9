/*
 * Lays out whatever buttons it is given: `arrange` splits them into styled groups by layout and
 * mirror mode, `getArea` supplies the space, and the caller draws each item.
 */
import type { ReactNode } from 'react'
import { useFromPreferences } from '../../../core/preferences.ts'
import { useLayoutVariant } from '../../../ui/layout.ts'
import { arrange, getArea } from './arrangements.ts'
import css from './PositioningButtons.module.css'

type Props<Item> = {
  navArray: readonly Item[]
  /** Draws a button. */
  footerIcon: (item: Item) => ReactNode
  mirrorBoothMode: boolean
}

/** Spreads the buttons over the screen, below the header. They grow in whenever there are others. */
export function PositioningButtons<Item extends { key: string }>({
  navArray,
  footerIcon,
  mirrorBoothMode,
}: Props<Item>) {
  const layout = useLayoutVariant()
  const area = useFromPreferences(getArea)
  // The outer key joins the item keys, such as "a,b". Another set or order changes it, so React
  // mounts the buttons anew and they grow in again.
  return (
    <div key={navArray.map(({ key }) => key).join()} className={css.circularSessionIcons} style={area}>
      {arrange(navArray, layout, mirrorBoothMode).map(({ style, items }) => (
        <div key={items[0]?.key} className={`${css.group} ${css[style]}`}>
          {items.map(footerIcon)}
        </div>
      ))}
    </div>
  )
}
