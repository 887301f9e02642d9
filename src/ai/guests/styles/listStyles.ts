// The styles that an event offers: some of the AI service's, and those that work with pictures of its own.
import type { AIFilters } from '../../../core/internet/aiService.ts'
import type { Preferences } from '../../../core/preferences.ts'
import type { WorkflowStyle } from '../../../core/records.ts'
import { readListField } from '../../../event/lists.ts'
import type { Message } from '../../../i18n/i18n.ts'
import type { FileEntry } from '../../../platform/files.ts'
import { listOwnStyles, ownGroups } from '../../ownStyles.ts'

export type StyleList = {
  /** The groups that have a style, by the styles' `category`. */
  tabs: { label: Message; value: string }[]
  styles: WorkflowStyle[]
}

type Id = number | string

/** The keys of an event's own styles begin after it, those of the service's are their ids. */
const LAST_ID = 10_000

/** A style whose picture is not among the files is left out. */
export function listStyles(
  { filters = [], categories = [] }: AIFilters,
  preferences: Readonly<Preferences>,
  files: readonly Pick<FileEntry, 'path'>[],
  guests: 'solo' | 'group',
): StyleList {
  const suits = ({ allow_group }: WorkflowStyle) => guests === 'solo' || !!allow_group
  const selected = readListField<Id>(preferences, 'customizeFiltersBuiltInSelected').map(String)
  const builtIn = filters
    .filter((style) => style.visible && selected.includes(String(style.id)) && suits(style))
    .map((style) => ({ ...style, key: style.id }))
    .sort((one, other) => one.title.localeCompare(other.title))

  const own = ownGroups.flatMap((group) => {
    const worker = filters.find((style) => style.id === group.id)
    const isOffered = !group.field || (worker && suits(worker))
    return isOffered ? listOwnStyles(group, preferences, files) : []
  })
  const styles = [...builtIn, ...own.map((style, index) => ({ ...style, key: LAST_ID + 1 + index }))]

  const tabs = [
    ...categories.map(({ id, name }) => ({ label: { text: name }, value: id })),
    ...ownGroups.map(({ label, category }) => ({ label, value: category })),
  ]
  return { styles, tabs: tabs.filter(({ value }) => styles.some(({ category }) => category === value)) }
}
