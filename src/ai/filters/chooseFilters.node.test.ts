import { expect, test } from 'vitest'
import type { AIFilters } from '../../core/internet/aiService.ts'
import type { WorkflowStyle } from '../../core/records.ts'
import { type Choice, isEmptied, listShelves, readChoice, toChange, toggleAll, toggleFilter } from './chooseFilters.ts'

const style = (id: number, title: string, category: string, priority?: number, visible = true): WorkflowStyle => ({
  id,
  name: '',
  title,
  category,
  preview: '',
  visible,
  priority,
})
const catalogue: AIFilters = {
  categories: ['art', 'none', '7', 'toys'].map((id) => ({ id, name: id.toUpperCase() })),
  filters: [
    style(1, 'Last', 'art'),
    style(2, 'Pencil', 'art', 5),
    style(3, 'Marble', 'art', 5),
    style(4, 'Hidden', 'none', 1, false),
    style(5, 'Comic', '7', 1),
    style(6, 'Figure', 'toys', 2),
    style(7, 'Cards', 'toys', 1),
  ],
}
const shelves = listShelves(catalogue)
const all = [3, 2, 1, 5, 7, 6]

const begin = (...ids: (number | string)[]) => readChoice({ shelves, ids, allSelected: false })
const idsOf = ({ selected }: Choice) => selected.map(({ id }) => id)

/** Taps on the tiles of these styles. */
const tap = (choice: Choice, ...ids: number[]) =>
  (shelves ?? [])
    .flatMap(({ items }) => items)
    .filter(({ id }) => ids.includes(id))
    .reduce(toggleFilter, choice)

test('the catalogue has what guests may see, by category and in the order that the service wants', () => {
  expect(shelves?.map(({ key, title, items }) => [key, title, items.map(({ id }) => id)])).toEqual([
    ['art', 'ART', [3, 2, 1]],
    ['7', '7', [5]],
    ['toys', 'TOYS', [7, 6]],
  ])
  expect(listShelves({ ...catalogue, filters: [style(4, 'Hidden', 'art', 1, false)] })).toEqual([])
  for (const silence of ['timeout', {}, { filters: [] }]) expect(listShelves(silence)).toBeUndefined()
})

test.each<{ what: string; choice: Choice; selected: number[]; allSelected?: boolean }>([
  { what: 'begins with what is stored', choice: begin(6, '5', 99, 4), selected: [5, 6] },
  { what: 'knows when all are stored', choice: begin(...all), selected: all, allSelected: true },
  { what: 'takes a tile back and adds others', choice: tap(begin(5, 6), 5, 1), selected: [6, 1] },
  { what: 'takes all', choice: toggleAll(begin(5), []), selected: all, allSelected: true },
  { what: 'takes all back', choice: toggleAll(begin(...all), []), selected: [] },
  {
    what: 'takes only the categories that are shown, as they were chosen',
    choice: toggleAll(begin(5), ['toys', 'art']),
    selected: [7, 6, 3, 2, 1],
    allSelected: true,
  },
  { what: 'takes back what is hidden too', choice: toggleAll(begin(...all), ['toys']), selected: [] },
  {
    what: 'completes the category that is open',
    choice: toggleAll(begin(5, 2), ['toys'], 'art'),
    selected: [2, 5, 3, 1],
    allSelected: true,
  },
  { what: 'takes back the category that is open', choice: toggleAll(begin(...all), [], 'art'), selected: [5, 7, 6] },
])('a choice $what', ({ choice, selected, allSelected = false }) => {
  expect(idsOf(choice)).toEqual(selected)
  expect(choice.allSelected).toBe(allSelected)
  expect(toChange(choice.selected)).toEqual({
    key: 'customize_filters_built_in_selected',
    val: JSON.stringify(selected),
  })
})

test.each<[string, Choice, boolean]>([
  ['the operator took back all', tap(begin(5, 6, 99), 5, 6), true],
  ['some are left', tap(begin(5, 6), 5), false],
  ['nothing was stored', begin(), false],
  ['the service hides what is stored', begin(4, 99), false],
  ['one was tried out while the service hides what is stored', tap(tap(begin(4), 5), 5), false],
  ['the service is silent', readChoice({ shelves: [], ids: [5], allSelected: false }), false],
  ['the service has not answered', readChoice({ ids: [5], allSelected: false }), false],
])('leaving when %s: stores that nothing is chosen? %3$s', (_, choice, stores) => {
  expect(isEmptied(choice)).toBe(stores)
})
