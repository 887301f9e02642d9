import { useState } from 'react'

/** The rows of a list that somebody has chosen; without a value none can be. A row that has gone takes its mark along. */
export function useSelection<Row extends { readonly key: string | number }>(rows: readonly Row[]) {
  const [keys, setKeys] = useState<ReadonlySet<Row['key']>>()
  const choose = (chosen: readonly Row[]) => setKeys(new Set(chosen.map(({ key }) => key)))
  const byKey = new Map(keys && rows.map((row) => [row.key, row]))
  const selected = keys && [...keys].flatMap((key) => byKey.get(key) ?? [])

  function toggle({ key }: Row) {
    const next = new Set(keys)
    if (!next.delete(key)) next.add(key)
    setKeys(next)
  }
  return {
    /** In the order in which they were chosen. */
    selected,
    allSelected: selected?.length === rows.length,
    isSelected: ({ key }: Row) => !!keys?.has(key),
    begin: () => choose([]),
    end: () => setKeys(undefined),
    toggle,
    toggleAll: () => choose(selected?.length === rows.length ? [] : rows),
  }
}
