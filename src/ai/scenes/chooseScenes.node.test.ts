import { expect, test } from 'vitest'
import type { AIScene } from '../../core/records.ts'
import { type Choice, leavesNone, toChoice, toggleAll, toggleScene, toggleShelf, toShelves } from './chooseScenes.ts'

const make = (id: number, category: string): AIScene => {
  return { id, name: `${id}`, preview: `${id}.png`, preview_landscape: `${id}-wide.png`, category }
}
/** 1 and 2 are in space, 3 and 4 at sea, 5 nowhere. */
const catalogue = [make(1, 'space'), make(3, 'SEA'), make(5, ''), make(2, 'space'), make(4, 'SEA')]
const shelves = toShelves(catalogue)
const [space, sea] = shelves as [(typeof shelves)[0], (typeof shelves)[0]]
/** One that the service had when it was chosen. */
const gone = make(9, 'sea')

const pick = (...ids: number[]) => ids.map((id) => [...catalogue, gone].find((scene) => scene.id === id) as AIScene)
const choice = (ids: number[], allSelected = false): Choice => ({ scenes: pick(...ids), allSelected })
const describe = ({ scenes, allSelected }: Choice) => [scenes.map(({ id }) => id), allSelected]

test('scenes stand by their categories, and one without a category nowhere', () => {
  expect(shelves.map(({ title, items }) => [title, items.map(({ key }) => key)])).toEqual([
    ['Space', [1, 2]],
    ['Sea', [3, 4]],
  ])
  expect(toShelves([make(5, '')])).toEqual([])
})

test.each<[string, Choice, unknown]>([
  ['the event has none', toChoice([], shelves), [[], false]],
  ['the event has some', toChoice(pick(2, 1), shelves), [[2, 1], false]],
  ['the event has as many as there are', toChoice(pick(1, 2, 3, 9), shelves), [[1, 2, 3, 9], true]],
  ['the service says nothing', toChoice(pick(1), []), [[], false]],

  ['a scene joins', toggleScene(choice([3]), make(1, 'space')), [[3, 1], false]],
  ['a scene leaves, and was one of all', toggleScene(choice([3, 1, 2], true), make(1, 'space')), [[3, 2], true]],
  ['the last one leaves', toggleScene(choice([1], true), make(1, 'space')), [[], false]],

  ['all are chosen', toggleAll(choice([4, 9]), shelves, []), [[1, 2, 3, 4], true]],
  ['all that show are chosen, and no others', toggleAll(choice([1]), shelves, ['SEA']), [[3, 4], true]],
  ['all are taken back, also those that don’t show', toggleAll(choice([1, 3], true), shelves, ['SEA']), [[], false]],
  ['a category that has gone shows', toggleAll(choice([]), shelves, ['land']), [[1, 2, 3, 4], true]],

  ['the rest of a category joins', toggleShelf(choice([3, 2]), space), [[1, 2, 3], true]],
  ['a whole category leaves', toggleShelf(choice([1, 3, 2, 9], true), space), [[3, 9], false]],
  ['another category joins', toggleShelf(choice([2]), sea), [[3, 4, 2], true]],
])('when %s', (_, result, expected) => {
  expect(describe(result)).toEqual(expected)
})

test.each([
  ['the event had none', { ids: [] }, true],
  ['the operator has taken back the last one', { ids: [1], stored: pick(1) }, true],
  ['the service doesn’t know the event’s scenes', { ids: [9] }, false],
  ['the setting holds no list', { ids: undefined }, false],
  ['some are chosen', { choice: choice([1]), stored: pick(1) }, false],
  ['the service has said nothing', { ids: [], shelves: [] }, false],
])('leaving the catalogue stores an empty choice or not: %s', (_, visit, expected) => {
  expect(leavesNone({ choice: choice([]), shelves, stored: [], ...visit })).toBe(expected)
})
