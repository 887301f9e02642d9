// How the session buttons are spread over the screen when they don't stand in a row.
import type { Preferences } from '../../../core/preferences.ts'
import type { LayoutVariant } from '../../../ui/layout.ts'

/** Groups of buttons side by side. Their sizes stand in the style sheet. */
const groupSizes = {
  singleRow: 1,
  /** At the top and the bottom of six: it reaches in between the two beside it where there is room. */
  singleRowTop: 1,
  singleRowBottom: 1,
  leftRow: 1,
  rightRow: 1,
  spreadRow: 2,
  spreadRow4: 2,
  /** Closer together. */
  spreadRowCentre: 2,
}

type Style = keyof typeof groupSizes | 'multiRow'

/** From top to bottom, by the number of buttons. */
const arrangements: Record<number, (keyof typeof groupSizes)[]> = {
  1: ['singleRow'],
  2: ['singleRow', 'singleRow'],
  3: ['rightRow', 'leftRow', 'rightRow'],
  4: ['singleRow', 'spreadRow4', 'singleRow'],
  5: ['singleRow', 'spreadRow', 'spreadRowCentre'],
  6: ['singleRowTop', 'spreadRow', 'spreadRow', 'singleRowBottom'],
}

/** Phones have no room for the larger ones: there the buttons fill lines. */
export function arrange<Item>(
  items: readonly Item[],
  layout: LayoutVariant,
  mirrorBoothMode: boolean,
): { style: Style; items: readonly Item[] }[] {
  const inLines = layout === 'landscape' || (layout === 'portrait' && !mirrorBoothMode && items.length > 4)
  const styles = inLines ? undefined : arrangements[items.length]
  if (!styles) return [{ style: 'multiRow', items }]
  const left = [...items]
  return styles.map((style) => ({ style, items: left.splice(0, groupSizes[style]) }))
}

type Header = Pick<Preferences, 'mirrorBoothEnabled' | 'showHeader' | 'showSettings' | 'showGallery'>

/** What the header leaves free. */
export function getArea({ mirrorBoothEnabled, showHeader, showSettings, showGallery }: Header) {
  if (mirrorBoothEnabled) return { top: 110 }
  const buttons = showSettings || showGallery ? 35 : 0
  if (showHeader) return { top: 110 + buttons }
  return { top: buttons && buttons + 45 }
}
