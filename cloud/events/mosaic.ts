// What the backend settles of a photo mosaic.
import type { EventDataNode } from '../../src/core/records.ts'
import { listNodes, mapNodes } from '../../src/core/settingsTree.ts'

/** A template for photos, as the booth is sent it. */
type Template = { id: number; preview: { id: number }; position_data: string }

/**
 * The settings of an event, whose first template fills the mosaic when there is an artwork for one. Booths fill the wall's
 * cells, but never make them: the list always has as many as the settings say.
 */
export function withMosaic(tree: EventDataNode[], template?: Template): EventDataNode[] {
  const nodes = new Map(listNodes(tree).map((node) => [node.key, node]))
  const read = (key: string) => nodes.get(key)?.value || nodes.get(key)?.default
  if (!template || read('mosaic_layout_artwork_file') === '[]') return tree
  const { width, height } = JSON.parse(template.position_data)
  const [columns, rows] = [Number(read('mosaic_layout_columns')), Number(read('mosaic_layout_rows'))]
  const values: Record<string, object> = {
    mosaic_layout_overlay: { id: template.id, width, height, preview: String(template.preview.id) },
    mosaic_export_data: Array.from({ length: columns * rows }, (_, index) => ({
      column: (index % columns) + 1,
      row: Math.floor(index / columns) + 1,
      value: null,
    })),
  }
  return mapNodes(tree, (node) => {
    const value = values[node.key ?? '']
    return value ? { ...node, value: JSON.stringify(value) } : node
  })
}
