import { useState } from 'react'
import type { QueueRow } from './rows.ts'

/** The rows that the operator has chosen; without a list nothing can be chosen. A row that has gone takes its mark along. */
export function useSelection(rows: readonly QueueRow[]) {
  const [keys, setKeys] = useState<ReadonlySet<string>>()
  const choose = (chosen: readonly QueueRow[]) => setKeys(new Set(chosen.map(({ key }) => key)))
  const selected = keys && rows.filter(({ key }) => keys.has(key))

  function toggle({ key }: QueueRow) {
    const next = new Set(keys)
    if (!next.delete(key)) next.add(key)
    setKeys(next)
  }
  return {
    selected,
    allSelected: selected?.length === rows.length,
    isSelected: ({ key }: QueueRow) => !!keys?.has(key),
    begin: () => choose([]),
    end: () => setKeys(undefined),
    toggle,
    toggleAll: () => choose(selected?.length === rows.length ? [] : rows),
  }
}
