// An open editor, which can take one step back and forth again.
import { type Edited, effects, type PhotoFilters, startEditing } from './effects.ts'

export type Editing = {
  now: Edited
  undo?: Edited
  redo?: Edited
}

export const openEditor = (effect: Edited['effect'], filters: PhotoFilters): Editing => ({
  now: startEditing(effect, filters),
})

/** A filter was tapped, or a slider let go. From a slider one comes back to the strength that is stored. */
export function finishChange(editing: Editing, next: Edited, filters: PhotoFilters): Editing {
  const { now } = editing
  if (next.effect !== 'colorFilter')
    return { ...editing, now: next, undo: { ...next, value: filters[effects[next.effect].level] } }
  // A second tap on the same filter changes nothing.
  if (now.effect === 'colorFilter' && now.value.id === next.value.id) return editing
  return { now: next, undo: now }
}

export const undoChange = ({ now, undo }: Editing): Editing => ({ now: undo ?? now, redo: now })
export const redoChange = ({ now, redo }: Editing): Editing => ({ now: redo ?? now, undo: now })
