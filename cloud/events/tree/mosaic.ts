// What the backend settles of a photo mosaic.
import type { EventDataNode } from '../../../src/core/records.ts'
import { listNodes, mapNodes } from '../../../src/core/tree/settingsTree.ts'
import { parseList, parseRecord } from '../../../src/core/values/json.ts'

/** A template for photos, as the booth is sent it. */
type Template = { id: number; preview: { id: number | string }; position_data?: string }

type Cell = { column: number; row: number; value: string | null }

/**
 * The settings of an event, whose first template fills the mosaic when there is an artwork for one and nobody has chosen
 * another. Booths fill the wall's cells, but never make them: the list always has as many as the settings say.
 */
export function withMosaic(tree: EventDataNode[], template?: Template): EventDataNode[] {
  const nodes = new Map(listNodes(tree).map((node) => [node.key, node]))
  const read = (key: string) => String(nodes.get(key)?.value || nodes.get(key)?.default || '')
  const layout = parseRecord<{ width?: number; height?: number }>(template?.position_data)
  if (!template || !layout?.width || !layout.height || read('mosaic_layout_artwork_file') === '[]') return tree
  const { width, height } = layout
  // No wall is larger, whatever a booth writes.
  const [columns, rows] = ['mosaic_layout_columns', 'mosaic_layout_rows'].map((key) => Math.min(Number(read(key)), 60))
  const first = { id: template.id, width, height, preview: String(template.preview.id) }
  const values: Record<string, object> = {
    mosaic_layout_overlay: parseRecord(read('mosaic_layout_overlay')) ?? first,
    mosaic_export_data: fitCells(parseList(read('mosaic_export_data')), Number(columns), Number(rows)),
  }
  return mapNodes(tree, (node) => {
    const value = values[node.key ?? '']
    return value ? { ...node, value: JSON.stringify(value) } : node
  })
}

/** The wall as booths have filled it, or a new one when it has another size by now. */
function fitCells(cells: Cell[], columns: number, rows: number): Cell[] {
  const isLast = ({ column, row }: Cell) => column === columns && row === rows
  if (cells.length === columns * rows && cells.some(isLast)) return cells
  return Array.from({ length: columns * rows }, (_, index) => ({
    column: (index % columns) + 1,
    row: Math.floor(index / columns) + 1,
    value: null,
  }))
}
