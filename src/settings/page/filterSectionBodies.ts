import type { SettingsSearch } from '../../ui/header/SettingsHeader.tsx'
import type { SectionBody, SettingsItem } from './sections.ts'

/** What a search leaves of a page: the row that it names, or the rows whose texts hold its words. */
export function filterSectionBodies(sections: readonly SectionBody[], { key, title = '' }: SettingsSearch = {}) {
  const wanted = title.toLowerCase()
  if (!wanted) return sections
  const holds = (text?: string) => !!text?.toLowerCase().includes(wanted)
  const matches = (row: SettingsItem) =>
    key ? row.key?.toLowerCase() === key.toLowerCase() : holds(row.title) || holds(row.description)
  return sections.map((section) => ({ ...section, items: section.items.filter(matches) }))
}
