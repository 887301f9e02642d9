// How the tiles of the menu are mixed and lie in rows.
import type { ExperienceItem } from '../../../core/records.ts'
import { getRandomNumber } from '../../../core/values/random.ts'
import type { LayoutVariant } from '../../../ui/layout.ts'

type Row = ExperienceItem[]

/** Rows of two lengths take turns, so that the tiles lie like a honeycomb. */
const rowLengths: Record<LayoutVariant, readonly [number, number]> = {
  portrait: [2, 3],
  landscape: [6, 7],
  tablet: [4, 5],
  'tablet-landscape': [7, 8],
}

export function shuffleArray<Item>(list: readonly Item[]) {
  const mixed = [...list]
  for (let last = mixed.length - 1; last > 0; last--) {
    const other = getRandomNumber(0, last + 1)
    ;[mixed[last], mixed[other]] = [mixed[other] as Item, mixed[last] as Item]
  }
  return mixed
}

export const shuffleIntoRows = (items: readonly ExperienceItem[], variant: LayoutVariant) =>
  cutIntoRows(shuffleArray(items), variant)

function cutIntoRows(items: readonly ExperienceItem[], variant: LayoutVariant) {
  const rows: Row[] = []
  for (let start = 0; start < items.length; start += rows.at(-1)?.length ?? 0)
    rows.push(items.slice(start, start + (rowLengths[variant][rows.length % 2] as number)))
  return rows
}

/** The rows stay as they were stored, unless the screen was turned since and has no room for them. */
export const fitRows = (rows: readonly Row[], variant: LayoutVariant) =>
  rows.some(({ length }) => length > rowLengths[variant][1]) ? cutIntoRows(rows.flat(), variant) : rows

/** Without the experiences that have gone, and with new ones at the end. Games alone are no grid. */
export function keepThere(rows: readonly Row[], experiences: readonly ExperienceItem[], variant: LayoutVariant) {
  const there = new Set(experiences.map(({ experienceImage }) => experienceImage))
  const kept = rows.map((row) => row.filter(({ gamePath, experienceImage }) => gamePath || there.has(experienceImage)))
  if (!kept.flat().some(({ gamePath }) => !gamePath)) return []
  const known = new Set(kept.flat().map(({ experienceImage }) => experienceImage))
  const added = experiences.filter(({ experienceImage }) => !known.has(experienceImage))
  return added.length ? cutIntoRows([...kept.flat(), ...added], variant) : kept.filter(({ length }) => length)
}
