// Where the games stand on an upright screen: in rows of one or two that reach into each other.
import type { LayoutVariant } from '../../ui/layout.ts'

type Row = {
  /** Points below the top of the first. */
  top: number
  /** Two games stand at its ends. */
  width?: number | string
  /** Positions in the box's list. */
  games: number[]
}

const phone = Array.from({ length: 8 }, (_, k): Row[] => [
  { top: 145 * k, games: [3 * k] },
  { top: 145 * k + 50, width: 'calc(100% - 50px)', games: [3 * k + 1, 3 * k + 2] },
]).flat()

const tablet: Row[] = [
  { top: 0, games: [0] },
  { top: 50, width: 390, games: [1, 2] },
  { top: 100, width: 650, games: [3, 4] },
  { top: 145, games: [5] },
  { top: 195, width: 390, games: [6, 7] },
  { top: 245, width: 650, games: [8, 9] },
  { top: 290, games: [10] },
  { top: 340, width: 390, games: [11, 12] },
  { top: 390, width: 650, games: [13, 14] },
  { top: 435, games: [17] },
  { top: 485, width: 390, games: [15, 16] },
  { top: 535, width: 650, games: [19, 20] },
  { top: 580, games: [18] },
  { top: 630, width: 390, games: [21, 22] },
]

/** The rows that a list of so many games fills. Undefined where all of them follow each other in lines. */
export function findRows(layout: LayoutVariant, count: number): Row[] | undefined {
  if (layout.endsWith('landscape')) return undefined
  return (layout === 'tablet' ? tablet : phone)
    .map((row) => ({ ...row, games: row.games.filter((position) => position < count) }))
    .filter(({ games }) => games.length > 0)
}
