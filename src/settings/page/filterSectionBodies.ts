import { simplify } from '../../core/values/texts.ts'
import type { SettingsSearch } from '../../ui/header/SettingsHeader.tsx'
import type { SectionBody, SettingsItem } from './sections.ts'

/** What a search leaves of a page: the row or the section that it names, or the rows whose texts hold its words. */
export function filterSectionBodies(sections: readonly SectionBody[], { key, title = '' }: SettingsSearch = {}) {
  const wanted = simplify(title)
  if (!wanted) return sections
  const holds = (text?: string) => simplify(text).includes(wanted)
  const isNamed = (found: { key?: string }) => !!key && found.key?.toLowerCase() === key.toLowerCase()
  const matches = (row: SettingsItem) => (key ? isNamed(row) : holds(row.title) || holds(row.description))
  return sections.map((section) => (isNamed(section) ? section : { ...section, items: section.items.filter(matches) }))
}
