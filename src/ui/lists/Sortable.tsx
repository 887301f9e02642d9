import {
  closestCenter,
  DndContext,
  KeyboardSensor,
  type PointerActivationConstraint,
  PointerSensor,
  useSensor,
  useSensors,
} from '@dnd-kit/core'
import {
  arrayMove,
  horizontalListSortingStrategy,
  SortableContext,
  sortableKeyboardCoordinates,
  verticalListSortingStrategy,
} from '@dnd-kit/sortable'
import type { ReactNode } from 'react'

type Props<Item> = {
  items: readonly Item[]
  /** Beside each other instead of below. */
  horizontal?: boolean
  /** What makes a touch a drag. */
  begin: PointerActivationConstraint
  onSort: (items: Item[]) => void
  /** The items, each with `useSortable`. */
  children: ReactNode
}

/** Items that are dragged along their line, by finger, mouse or keyboard. */
export function Sortable<Item extends { readonly key: string }>(props: Props<Item>) {
  const { items, horizontal, begin, onSort, children } = props
  const keys = items.map(({ key }) => key)
  const sensors = useSensors(
    useSensor(PointerSensor, { activationConstraint: begin }),
    useSensor(KeyboardSensor, { coordinateGetter: sortableKeyboardCoordinates }),
  )
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestCenter}
      modifiers={[({ transform }) => ({ ...transform, [horizontal ? 'y' : 'x']: 0 })]}
      onDragEnd={({ active, over }) => {
        if (over) onSort(arrayMove([...items], keys.indexOf(`${active.id}`), keys.indexOf(`${over.id}`)))
      }}
    >
      <SortableContext items={keys} strategy={horizontal ? horizontalListSortingStrategy : verticalListSortingStrategy}>
        {children}
      </SortableContext>
    </DndContext>
  )
}
