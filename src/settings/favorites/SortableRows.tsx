/*
 * Shows the favourites as rows that can be dragged into a new sequence. Each row registers under
 * its key with `useSortable`, which tells it how far to shift during a drag. The list isn't
 * changed here: the new sequence goes to `onSort`, and the caller must pass it back as
 * `favorites`.
 */
import { useSortable } from '@dnd-kit/sortable'
import type { FavoriteMenuItem } from '../../core/records.ts'
import { Icon } from '../../ui/Icon.tsx'
import { Sortable } from '../../ui/lists/Sortable.tsx'
import { FavoriteRow } from './FavoriteRow.tsx'
import css from './SortableRows.module.css'

type Favorites = readonly FavoriteMenuItem[]

/** However far the finger has gone by then: fast ones drag too. */
const begin = { delay: 50, tolerance: Number.POSITIVE_INFINITY }

/** Rows that are dragged at their handles. The list scrolls along at its edges. */
export const SortableRows = ({
  favorites,
  onSort,
}: {
  favorites: Favorites
  onSort: (favorites: Favorites) => void
}) => (
  <Sortable items={favorites} begin={begin} onSort={onSort}>
    <div className={css.rows}>
      {favorites.map((favorite) => (
        <SortableRow key={favorite.key} favorite={favorite} />
      ))}
    </div>
  </Sortable>
)

function SortableRow({ favorite }: { favorite: FavoriteMenuItem }) {
  const { setNodeRef, setActivatorNodeRef, attributes, listeners, transform, transition, isDragging } = useSortable({
    id: favorite.key,
  })
  // Only this button gets the listeners, so touching the rest of the row starts no drag. It holds
  // just an icon, hence the label.
  const handle = (
    <button
      type="button"
      ref={setActivatorNodeRef}
      aria-label={favorite.title}
      className={css.handle}
      {...attributes}
      {...listeners}
    >
      <Icon name="drag_handle" />
    </button>
  )
  // The sideways part of the transform is left out, so a dragged row moves only up and down.
  return (
    <div
      ref={setNodeRef}
      className={`${css.row} ${isDragging ? css.dragged : ''}`}
      style={{ transform: transform ? `translateY(${transform.y}px)` : undefined, transition }}
    >
      <FavoriteRow favorite={favorite} end={handle} />
    </div>
  )
}
