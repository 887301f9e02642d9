import type { EventDataNode } from './records.ts'

type Tree = readonly EventDataNode[]

/** All nodes of the event's settings tree, each before the ones below it. */
export const listNodes = (tree: Tree): EventDataNode[] =>
  tree.flatMap((node) => [node, ...(node.childs ? listNodes(node.childs) : [])])

/** The tree with each node changed. */
export const mapNodes = (tree: Tree, change: (node: EventDataNode) => EventDataNode): EventDataNode[] =>
  tree.map((node) => {
    const next = change(node)
    return next.childs ? { ...next, childs: mapNodes(next.childs, change) } : next
  })
