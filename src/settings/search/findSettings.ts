// Searches the event's settings tree: sections of the menu, their pages, the rows of those, and rows inside of rows.
import type { EventDataNode } from '../../core/records.ts'

/** A row, or a page that has none. */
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
  const wanted = term.trim().toLowerCase()
  if (wanted.length === 1) return false
  const texts = [title, description].map((text) => (text ?? '').toLowerCase())
  if (wanted.length !== 2) return texts.some((text) => text.includes(wanted))
  const word = new RegExp(`(?<![a-z])${wanted.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}(?![a-z])`)
  return texts.some((text) => word.test(text))
}

type Search = {
  term: string
  /** Only these pages; all when there are none. */
  pages: readonly EventDataNode[]
  /** The keys that the booth can show. */
  allowed: ReadonlySet<string>
}

/** The hits in the order of the tree. Pages without any are left out. */
export function findSettings(tree: readonly EventDataNode[], { term, pages, allowed }: Search): SearchResultGroup[] {
  if (!term.trim() && !pages.length) return []
  const isWanted = ({ key }: EventDataNode) => !pages.length || pages.some((page) => page.key === key)
  const isAllowed = ({ key = '', option }: EventDataNode) => allowed.has(key) && option !== 'title'
  const toHit = ({ key = '', title }: EventDataNode) => ({ key, title })

  function findRows({ key = '', title, childs = [] }: EventDataNode): SearchResultItem[] {
    if (!childs.length) return allowed.has(key) && matchesSearch({ title }, term) ? [{ key, title }] : []
    const pageMatches = matchesSearch({ title: key.replaceAll('_', ' ').replace('menu', '') }, term)
    return childs
      .filter((row) => isAllowed(row) && row.option !== 'text')
      .flatMap((row) => [
        ...(row.childs ?? [])
          .filter((inner) => isAllowed(inner) && matchesSearch(inner, term))
          .map((inner) => ({ ...toHit(inner), tab: row.key })),
        ...(pageMatches || matchesSearch(row, term) ? [toHit(row)] : []),
      ])
  }

  return tree
    .flatMap(({ title: section, childs = [] }) =>
      childs.filter(isWanted).map((page) => ({ ...toHit(page), section, subItems: findRows(page) })),
    )
    .filter(({ subItems }) => subItems.length)
}
