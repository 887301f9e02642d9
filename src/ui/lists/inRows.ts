/** So many items side by side, as a grid shows them. */
export const inRows = <Item>(items: readonly Item[], columns: number) =>
  Array.from({ length: Math.ceil(items.length / columns) }, (_, row) => items.slice(row * columns, (row + 1) * columns))
