// What operators choose of the AI service's scenes. Two with the same picture count as one.
import type { AIScene } from '../../core/records.ts'
import { capitalize } from '../../core/values/texts.ts'
import type { CatalogueShelf } from '../catalogue/Catalogue.tsx'

export type SceneShelf = CatalogueShelf<AIScene & { key: number | string }>

export type Choice = {
  scenes: readonly AIScene[]
  /** The next tap on "select all" takes all back. */
  allSelected: boolean
}

/** The service's scenes by their categories. One without a category is not for operators. */
export function toShelves(catalogue: readonly AIScene[]): SceneShelf[] {
  const categories = new Set(catalogue.flatMap(({ category }) => category || []))
  return [...categories].map((key) => ({
    key,
    title: capitalize(key),
    items: catalogue
      .filter(({ category }) => category === key)
      .map((scene) => ({ ...scene, key: scene.id ?? scene.preview })),
  }))
}

const listAll = (shelves: readonly SceneShelf[]) => shelves.flatMap(({ items }) => items)

export const includes = (scenes: readonly AIScene[], { preview }: AIScene) =>
  scenes.some((scene) => scene.preview === preview)

/** As the event has it. */
export const toChoice = (stored: readonly AIScene[], shelves: readonly SceneShelf[]): Choice => ({
  scenes: shelves.length ? stored : [],
  allSelected: stored.length > 0 && stored.length === listAll(shelves).length,
})

export function toggleScene({ scenes, allSelected }: Choice, scene: AIScene): Choice {
  const position = scenes.findIndex(({ preview }) => preview === scene.preview)
  const next = position < 0 ? [...scenes, scene] : scenes.toSpliced(position, 1)
  return { scenes: next, allSelected: allSelected && next.length > 0 }
}

/** Chooses all of these categories and nothing else, or nothing at all. Without categories, all are meant. */
export function toggleAll({ allSelected }: Choice, shelves: readonly SceneShelf[], shown: readonly string[]): Choice {
  if (allSelected) return { scenes: [], allSelected: false }
  const wanted = shown.flatMap((key) => shelves.find((shelf) => shelf.key === key) ?? [])
  return { scenes: listAll(wanted.length ? wanted : shelves), allSelected: true }
}

export const hasAll = ({ scenes }: Choice, { items }: SceneShelf) => items.every((item) => includes(scenes, item))

/** Chooses all of one category besides the others, or takes only them back. */
export function toggleShelf(choice: Choice, shelf: SceneShelf): Choice {
  const others = choice.scenes.filter((scene) => !includes(shelf.items, scene))
  return hasAll(choice, shelf)
    ? { scenes: others, allSelected: false }
    : { scenes: [...shelf.items, ...others], allSelected: true }
}

type Visit = {
  choice: Choice
  shelves: readonly SceneShelf[]
  /** Those of the event that the service knows. */
  stored: readonly AIScene[]
  /** All that the event names; undefined when its setting holds no list. */
  ids?: readonly unknown[]
}

/**
 * Whether leaving the catalogue stores that the event has no scenes: the operator has taken back all. Where the service knows
 * none of them at the moment, nobody has.
 */
export const leavesNone = ({ choice, shelves, stored, ids }: Visit) =>
  shelves.length > 0 && !choice.scenes.length && (stored.length > 0 || ids?.length === 0)
