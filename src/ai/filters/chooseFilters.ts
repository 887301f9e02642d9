// Which of the AI service's styles an event offers: how operators choose them, and what is stored of that.
import type { AIFilters } from '../../core/internet/aiService.ts'
import type { Preferences } from '../../core/preferences.ts'
import type { WorkflowStyle } from '../../core/records.ts'
import { isSameId } from '../../core/values/texts.ts'
import { readListField } from '../../event/lists.ts'
import type { SettingChange } from '../../event/sync/applyChanges.ts'
import type { CatalogueShelf } from '../catalogue/Catalogue.tsx'

type Id = number | string
export type Filter = WorkflowStyle & { key: number }
type Shelf = CatalogueShelf<Filter>

export type Choice = {
  /** What the service offers; absent until it has answered. */
  shelves?: readonly Shelf[]
  /** What is stored. */
  ids: readonly Id[]
  /** What a save would store. */
  selected: readonly Filter[]
  /** On the list, the next tap on the header's button takes all back. */
  allSelected: boolean
}

const LAST = 9999

/** What guests may see, by categories. Undefined when the service gives no answer. */
export function listShelves(answer: AIFilters | string): Shelf[] | undefined {
  if (typeof answer === 'string' || !answer.filters?.length) return undefined
  const filters = answer.filters
    .filter(({ visible }) => visible)
    .map((filter) => ({ ...filter, key: filter.id }))
    .sort((one, other) => (one.priority ?? LAST) - (other.priority ?? LAST) || one.title.localeCompare(other.title))
  return (answer.categories ?? [])
    .map(({ id, name }) => ({
      key: String(id),
      title: name,
      items: filters.filter(({ category }) => isSameId(category, id)),
    }))
    .filter(({ items }) => items.length)
}

export const readChosenIds = (preferences: Readonly<Preferences>) =>
  readListField<Id>(preferences, 'customizeFiltersBuiltInSelected')

/** Those that are stored, in the service's order. */
export const findChosen = <Style extends WorkflowStyle>(filters: readonly Style[], ids: readonly Id[]) =>
  filters.filter(({ id }) => ids.some((one) => isSameId(one, id)))

export const toChange = (filters: readonly WorkflowStyle[]): SettingChange => ({
  key: 'customize_filters_built_in_selected',
  val: JSON.stringify(filters.map(({ id }) => id)),
})

/** Begins with what is stored. What was not saved is forgotten. */
export function readChoice({ shelves, ids, allSelected }: Omit<Choice, 'selected'>): Choice {
  const filters = listFilters(shelves)
  const isKnown = ids.length > 0 && filters.length > 0
  return {
    shelves,
    ids,
    selected: findChosen(filters, ids),
    allSelected: isKnown ? ids.length === filters.length : allSelected,
  }
}

export const isSelected = ({ selected }: Choice, { id }: Filter) => selected.some((one) => one.id === id)

export const toggleFilter = (choice: Choice, filter: Filter): Choice => ({
  ...choice,
  selected: isSelected(choice, filter) ? without(choice.selected, [filter]) : [...choice.selected, filter],
})

/** Whether a tap on the header's button takes back what is chosen. */
export const hasAll = (choice: Choice, opened?: string) =>
  findShelf(choice, opened)?.items.every((filter) => isSelected(choice, filter)) ?? choice.allSelected

/** On the page of a category it concerns that one alone. On the list, what isn't shown is taken back too. */
export function toggleAll(choice: Choice, categories: readonly string[], opened?: string): Choice {
  const takesBack = hasAll(choice, opened)
  const allSelected = !takesBack
  const page = findShelf(choice, opened)?.items
  if (page) {
    const { selected } = choice
    const next = takesBack ? without(selected, page) : [...selected, ...without(page, selected)]
    return { ...choice, selected: next, allSelected }
  }
  const shown = categories.length ? categories.flatMap((key) => findShelf(choice, key) ?? []) : choice.shelves
  return { ...choice, selected: takesBack ? [] : listFilters(shown), allSelected }
}

/**
 * Whether the operator has taken away all that was chosen, which counts without a save. Where nothing was to be seen of it,
 * nobody has: the service may hide a style for a while.
 */
export const isEmptied = ({ shelves, ids, selected }: Choice) =>
  !selected.length && findChosen(listFilters(shelves), ids).length > 0

const findShelf = ({ shelves }: Choice, key?: string) => shelves?.find((shelf) => shelf.key === key)

const listFilters = (shelves: readonly Shelf[] = []) => shelves.flatMap(({ items }) => items)

const without = (filters: readonly Filter[], gone: readonly Filter[]) =>
  filters.filter(({ id }) => !gone.some((one) => one.id === id))
