import { useState } from 'react'

/** The rows given last. An empty or absent list leaves the ones before in view. */
export function useRows<Row>(given: readonly Row[] | undefined) {
  const [rows, setRows] = useState<readonly Row[]>([])
  if (!given?.length || given === rows) return rows
  setRows(given)
  return given
}
