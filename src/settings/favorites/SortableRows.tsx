import { closestCenter, DndContext, KeyboardSensor, PointerSensor, useSensor, useSensors } from '@dnd-kit/core'
import {
  arrayMove,
  SortableContext,
  sortableKeyboardCoordinates,
  useSortable,
  verticalListSortingStrategy,
} from '@dnd-kit/sortable'
import type { FavoriteMenuItem } from '../../core/records.ts'
import { Icon } from '../../ui/Icon.tsx'
import { FavoriteRow } from './FavoriteRow.tsx'
import css from './SortableRows.module.css'

type Favorites = readonly FavoriteMenuItem[]

/** Rows that are dragged at their handles, by finger, mouse or keyboard. The list scrolls along at its edges. */
export function SortableRows({ favorites, onSort }: { favorites: Favorites; onSort: (favorites: Favorites) => void }) {
  const keys = favorites.map(({ key }) => key)
  const sensors = useSensors(
    // However far the finger has gone by then: fast ones drag too.
    useSensor(PointerSensor, { activationConstraint: { delay: 50, tolerance: Number.POSITIVE_INFINITY } }),
    useSensor(KeyboardSensor, { coordinateGetter: sortableKeyboardCoordinates }),
  )
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestCenter}
      modifiers={[({ transform }) => ({ ...transform, x: 0 })]}
      onDragEnd={({ active, over }) => {
        if (over) onSort(arrayMove([...favorites], keys.indexOf(`${active.id}`), keys.indexOf(`${over.id}`)))
      }}
    >
      <SortableContext items={keys} strategy={verticalListSortingStrategy}>
        <div className={css.rows}>
          {favorites.map((favorite) => (
            <SortableRow key={favorite.key} favorite={favorite} />
          ))}
        </div>
      </SortableContext>
    </DndContext>
  )
}

function SortableRow({ favorite }: { favorite: FavoriteMenuItem }) {
  const { setNodeRef, setActivatorNodeRef, attributes, listeners, transform, transition, isDragging } = useSortable({
    id: favorite.key,
  })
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
