// Searches the event's settings tree: sections of the menu, their pages, the rows of those, and rows inside of rows.
import type { EventDataNode } from '../../core/records.ts'
import { listNodes } from '../../core/tree/settingsTree.ts'
import { simplify } from '../../core/values/texts.ts'

/** A row, or a page. */
export type SearchResultItem = {
  title?: string
  key: string
  /** The row that holds this one, which on some pages is a tab. */
  tab?: string
}

/** What was found on one page. */
export type SearchResultGroup = {
  title?: string
  key: string
  /** The section of the menu. */
  section?: string
  subItems: SearchResultItem[]
}

/** Whether title or description contain the term. One of two letters, such as "AI", must be a word of its own. */
export function matchesSearch({ title, description }: Pick<EventDataNode, 'title' | 'description'>, term: string) {
  const typed = term.trim()
  if (typed.length === 1) return false
  const texts = [title, description]
  if (typed.length === 2) {
    const word = new RegExp(`(?<![a-z])${typed.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}(?![a-z])`, 'i')
    return texts.some((text) => word.test(text ?? ''))
  }
  const wanted = simplify(typed)
  return wanted ? texts.some((text) => simplify(text).includes(wanted)) : !typed
}

type Search = {
  term: string
  /** Only these pages; all when there are none. */
  pages: readonly EventDataNode[]
  /** The keys that the booth can show. */
  allowed: ReadonlySet<string>
  /** What pages draw besides. */
  ownRows?: readonly { page: string; key: string; title: string }[]
}

/** The hits in the order of the tree. Pages without any are left out. */
export function findSettings(tree: readonly EventDataNode[], search: Search): SearchResultGroup[] {
  const { term, pages, allowed, ownRows = [] } = search
  if (!term.trim() && !pages.length) return []
  const isWanted = ({ key }: EventDataNode) => !pages.length || pages.some((page) => page.key === key)
  const isAllowed = ({ key = '', option }: EventDataNode) => allowed.has(key) && option !== 'title'
  const toHit = ({ key = '', title }: EventDataNode) => ({ key, title })
  const matches = (node: EventDataNode) => matchesSearch(node, term)

  const findInner = ({ key, childs = [] }: EventDataNode) =>
    childs.filter((row) => isAllowed(row) && matches(row)).map((row) => ({ ...toHit(row), tab: key }))
  /** What can't be shown by itself lies behind its row: in a sheet, on a page of its own, or in a tab that is off. */
  const leadsToMatch = ({ childs = [] }: EventDataNode) =>
    listNodes(childs).some((node) => !isAllowed(node) && matches(node))

  function findRows({ key = '', title, childs = [] }: EventDataNode): SearchResultItem[] {
    const rows = childs.filter((row) => isAllowed(row) && row.option !== 'text')
    const pageMatches = matches({ title: key.replaceAll('_', ' ').replace('menu', '') })
    const isFound = (row: EventDataNode) => pageMatches || matches(row) || leadsToMatch(row)
    // A page with rows is found by its name, unless a row has the same.
    const hasOwnName = !!term.trim() && rows.length > 0 && !rows.some((row) => row.title === title)
    return [
      ...((childs.length ? hasOwnName : allowed.has(key)) && matches({ title }) ? [{ key, title }] : []),
      ...rows.flatMap((row) => [...findInner(row), ...(isFound(row) ? [toHit(row)] : [])]),
      ...ownRows.filter((row) => row.page === key && isFound(row)).map(toHit),
    ]
  }

  return tree
    .flatMap(({ title: section, childs = [] }) =>
      childs.filter(isWanted).map((page) => ({ ...toHit(page), section, subItems: findRows(page) })),
    )
    .filter(({ subItems }) => subItems.length)
}
