/*
 * Lets the caller's items be dragged along one axis and hands back the whole list in its new
 * order. It keeps no order itself: a drop calls `onSort`, and the items stay moved only if the
 * caller passes them back as new `items`. Their keys serve as ids for dnd-kit, so each child must
 * give `useSortable` the same key.
 */
import {
  closestCenter,
  DndContext,
  type DragEndEvent,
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
import { useTranslation } from '../../i18n/i18n.ts'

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

/**
 * Announcements that are passed in replace dnd-kit's own as a whole, so these two must exist
 * although they say nothing.
 */
const silent = { onDragStart: () => undefined, onDragCancel: () => undefined }

/** Items that are dragged along their line, by finger, mouse or keyboard. */
export function Sortable<Item extends { readonly key: string }>(props: Props<Item>) {
  const { items, horizontal, begin, onSort, children } = props
  const { t } = useTranslation()
  const keys = items.map(({ key }) => key)
  /** "2 / 5", for those who can't see it. */
  const tellPlace = ({ over }: Pick<DragEndEvent, 'over'>) =>
    over ? `${keys.indexOf(`${over.id}`) + 1} / ${keys.length}` : undefined
  const sensors = useSensors(
    useSensor(PointerSensor, { activationConstraint: begin }),
    useSensor(KeyboardSensor, { coordinateGetter: sortableKeyboardCoordinates }),
  )
  return (
    <DndContext
      sensors={sensors}
      accessibility={{
        screenReaderInstructions: { draggable: t('LABEL_HOW_TO_DRAG') },
        announcements: { ...silent, onDragOver: tellPlace, onDragEnd: tellPlace },
      }}
      collisionDetection={closestCenter}
      modifiers={[({ transform }) => ({ ...transform, [horizontal ? 'y' : 'x']: 0 })]}
      onDragEnd={({ active, over }) => {
        // With a, b, c, d, dropping a on c moves index 0 to 2: b, c, a, d. The copy spares the
        // caller's readonly array.
        if (over) onSort(arrayMove([...items], keys.indexOf(`${active.id}`), keys.indexOf(`${over.id}`)))
      }}
    >
      <SortableContext items={keys} strategy={horizontal ? horizontalListSortingStrategy : verticalListSortingStrategy}>
        {children}
      </SortableContext>
    </DndContext>
  )
}
