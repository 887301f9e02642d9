import type { EventDataNode } from '../records.ts'

/** All nodes of a settings tree, each before the ones below it. */
export const listNodes = <Node extends { childs?: Node[] }>(tree: readonly Node[]): Node[] =>
  tree.flatMap((node) => [node, ...(node.childs ? listNodes(node.childs) : [])])

/** The tree with nodes changed. What stays the same keeps its identity. */
export function mapNodes(
  tree: readonly EventDataNode[],
  change: (node: EventDataNode) => EventDataNode,
): EventDataNode[] {
  const next = tree.map((node) => {
    const changed = change(node)
    const childs = changed.childs && mapNodes(changed.childs, change)
    return childs === changed.childs ? changed : { ...changed, childs }
  })
  return next.every((node, position) => node === tree[position]) ? (tree as EventDataNode[]) : next
}

/** The rows of a page, or of whatever else has the key; null when it has none. */
export function getPageData(key: string, tree: readonly EventDataNode[] | null | undefined) {
  const childs = listNodes(tree ?? []).find((node) => node.key === key)?.childs
  return childs?.length ? childs : null
}
