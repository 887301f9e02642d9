// Which scenes guests can choose from, and what they see of each.
import { type Preferences, readPreferences } from '../../../core/preferences.ts'
import type { AIScene, TemplateLayout } from '../../../core/records.ts'
import { namesDefaultScenes } from '../../../event/aiScenes.ts'
import type { LayoutVariant } from '../../../ui/layout.ts'
import { fetchCatalogue } from '../../fetchCatalogue.ts'

/** The event's own scenes, and those of the AI service that it has chosen. */
export const getEventScenes = ({ photoAICustomScenes, photoAISelectedScenes }: Readonly<Preferences>) => [
  ...(photoAICustomScenes ?? []),
  ...(photoAISelectedScenes ?? []),
]

/** Whether guests can have the scene with this id, or of this picture. Without scenes of its own, an event offers all. */
export function offersScene(preferences: Readonly<Preferences>, chosen: SceneTile['value'] | null) {
  const scenes = getEventScenes(preferences)
  const isChosen = ({ id, preview, preview_landscape }: AIScene) => [id, preview, preview_landscape].includes(chosen)
  return !!chosen && (!scenes.length || scenes.some(isChosen))
}

/** Whether the AI service has to be asked: it was silent when the event was loaded, or the event has chosen nothing. */
export const lacksScenes = (preferences: Readonly<Preferences>) =>
  !preferences.photoAISelectedScenes?.length &&
  (namesDefaultScenes(preferences) || !preferences.photoAICustomScenes?.length)

/**
 * Asks the AI service. An event for which it has no scene offers all of them. None are left when it gives no answer, and the
 * event has none of its own.
 */
export async function fetchScenes(): Promise<AIScene[]> {
  const catalogue = await fetchCatalogue()
  const scenes = getEventScenes(readPreferences())
  if (scenes.length) return scenes
  // Without its id, a scene is made from its picture.
  return (catalogue ?? []).map(({ name, preview, preview_landscape }) => {
    return { id: null, name, preview, preview_landscape, category: '' }
  })
}

/** Whether the AI picture is wider than high in the design. Of several the last one counts. */
export function isForLandscape(template: TemplateLayout | null) {
  const slot = template?.photos.findLast(({ type }) => type === 'AI')
  return !!slot && slot.width > slot.height
}

/** For upright pictures, and for wide ones. */
const columns: Record<LayoutVariant, [number, number]> = {
  portrait: [3, 1],
  landscape: [5, 2],
  tablet: [3, 3],
  'tablet-landscape': [4, 3],
}

export const countColumns = (layout: LayoutVariant, isWide: boolean) => columns[layout][isWide ? 1 : 0]

export type SceneTile = {
  key: string
  name: string
  category: string
  picture: string
  /** What the session is told: the scene's id or, where it has none, the address of its picture. */
  value: number | string
}

/** One that has neither an id nor a picture can't be made. */
export const listTiles = (scenes: readonly AIScene[], isWide: boolean, customName: string): SceneTile[] =>
  scenes.flatMap(({ id, name, preview, preview_landscape, category }, index) => {
    const picture = (isWide ? preview_landscape : preview) ?? ''
    const value = id || picture
    const tile = { key: `${index} ${picture}`, name: name ?? `${customName} ${index + 1}`, category, picture, value }
    return value ? [tile] : []
  })
