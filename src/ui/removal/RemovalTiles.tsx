import { type ReactNode, useState } from 'react'
import { ChoiceTile } from '../lists/ChoiceTile.tsx'
import { GroupTitle } from '../lists/GroupTitle.tsx'
import { inRows } from '../lists/inRows.ts'
import { RowList } from '../lists/RowList.tsx'
import { TileRow } from '../lists/TileRow.tsx'

/** One without a title is always open. */
export type Group<Item> = { key: string; title?: string; items: readonly Item[] }

type Row<Item> = { key: string } & ({ group: Group<Item> } | { items: readonly Item[] })

type Props<Item> = {
  groups: readonly Group<Item>[]
  columns: number
  drawItem: (item: Item) => ReactNode
  /** One that answers nothing to a tap has none. */
  getTap: (item: Item) => (() => void) | undefined
  /** Absent while none can be chosen. */
  isSelected?: (item: Item) => boolean
}

export function RemovalTiles<Item extends { readonly key: string }>(props: Props<Item>) {
  const { groups, columns, drawItem, getTap, isSelected } = props
  const [closed, setClosed] = useState<readonly string[]>([])

  const toggle = (key: string) =>
    setClosed(closed.includes(key) ? closed.filter((other) => other !== key) : [...closed, key])

  function drawRow(row: Row<Item>) {
    if ('group' in row) {
      const { key, title = '' } = row.group
      return <GroupTitle title={title} closed={closed.includes(key)} onPress={() => toggle(key)} />
    }
    return (
      <TileRow columns={columns}>
        {row.items.map((item) => (
          <ChoiceTile key={item.key} chosen={isSelected?.(item)} onPress={getTap(item)}>
            {drawItem(item)}
          </ChoiceTile>
        ))}
      </TileRow>
    )
  }

  return <RowList rows={listRows(groups, columns, closed)} rowHeight={200} endSpace={100} drawRow={drawRow} />
}

function listRows<Item>(groups: readonly Group<Item>[], columns: number, closed: readonly string[]) {
  return groups.flatMap((group): Row<Item>[] => {
    const { key, title, items } = group
    const tiles = closed.includes(key) ? [] : inRows(items, columns)
    return [
      ...(title === undefined ? [] : [{ key, group }]),
      ...tiles.map((items, row) => ({ key: `${key}|${row}`, items })),
    ]
  })
}
