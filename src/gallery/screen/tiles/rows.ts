// The gallery as one list of rows, so that only those in view are drawn.
import { type Size as GridSize, KalvionSessionType, Sort } from '../../../core/enums.ts'
import type { Size } from '../../../core/media/boxes.ts'
import { getTypeFromPath } from '../../../core/media/mediaNames.ts'
import { inRows } from '../../../ui/lists/inRows.ts'
import type { LocalGalleryRecord } from '../../files/records.ts'

/** A photo or film with its path as its key. */
export type GalleryItem = LocalGalleryRecord & { key: string }

export type Group = { sessionType: KalvionSessionType; items: readonly GalleryItem[] }

/** Some tiles side by side, the title of a group, or what stands above them all. */
export type GalleryRow = { key: string } & ({ items: readonly GalleryItem[] } | { group: Group } | { info: true })

const columns: Partial<Record<GridSize, number>> = { small: 4, medium: 3, large: 2, extralarge: 1 }

export const getColumns = (size: GridSize) => columns[size] ?? 3

/** In points, without the space around a tile. */
export const getTileSize = ({ width, height }: Size, columns: number): Size => ({
  width: width / columns - 16,
  height: width > height ? height / 2 : height / columns / 2,
})

/** The sheet of a burst may have its film's word. Only sheets name their paper. */
export const getSessionType = (name: string) => getTypeFromPath(name.replace('gif_animated-', 'gif_still-'))

/** One group for each kind of session that there is something of. */
export function getSessionTypeData(items: readonly GalleryItem[]): Group[] {
  const groups = new Map(Object.values(KalvionSessionType).map((sessionType) => [sessionType, [] as GalleryItem[]]))
  for (const item of items) groups.get(getSessionType(item.name))?.push(item)
  return [...groups].flatMap(([sessionType, items]) => (items.length > 0 ? { sessionType, items } : []))
}

type View = { order: Sort; columns: number; closedGroups: readonly KalvionSessionType[] }

export function listRows(items: readonly GalleryItem[], { order, columns, closedGroups }: View): GalleryRow[] {
  const toRows = (items: readonly GalleryItem[], name: string) =>
    inRows(items, columns).map((items, row) => ({ key: `${name}|${row}`, items }))
  if (order !== Sort.GROUP) return toRows(items, 'all')
  return getSessionTypeData(items).flatMap((group) => [
    { key: group.sessionType, group },
    ...(closedGroups.includes(group.sessionType) ? [] : toRows(group.items, group.sessionType)),
  ])
}
