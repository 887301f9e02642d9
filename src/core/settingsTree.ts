import type { EventDataNode } from './records.ts'

/** All nodes of a settings tree, each before the ones below it. */
export const listNodes = <Node extends { childs?: Node[] }>(tree: readonly Node[]): Node[] =>
  tree.flatMap((node) => [node, ...(node.childs ? listNodes(node.childs) : [])])

/** The tree with each node changed. */
export const mapNodes = (
  tree: readonly EventDataNode[],
  change: (node: EventDataNode) => EventDataNode,
): EventDataNode[] =>
  tree.map((node) => {
    const next = change(node)
    return next.childs ? { ...next, childs: mapNodes(next.childs, change) } : next
  })

/** The rows of a page, or of whatever else has the key; null when it has none. */
export function getPageData(key: string, tree: readonly EventDataNode[] | null | undefined) {
  const childs = listNodes(tree ?? []).find((node) => node.key === key)?.childs
  return childs?.length ? childs : null
}
