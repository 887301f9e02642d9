import { readPreferences, updatePreferences } from '../../../core/preferences.ts'
import type { ExperienceItem } from '../../../core/records.ts'
import type { LayoutVariant } from '../../../ui/layout.ts'
import { findGames } from '../../box/games.ts'
import { getExperiences, toGameItem } from '../pack.ts'
import { keepThere, shuffleIntoRows } from './grid.ts'

/** Guests find the same tiles in the same places, until the settings have emptied the grid. */
export async function renewGrid(variant: LayoutVariant, signal: AbortSignal) {
  const experiences = getExperienceFiles(await getExperiences())
  const kept = keepThere(readPreferences().experienceBoothItems, experiences, variant)
  const rows = kept.length ? kept : shuffleIntoRows(await listItems(experiences, signal), variant)
  if (!signal.aborted) updatePreferences({ experienceBoothItems: rows })
}

/** Those that the operator has chosen. */
function getExperienceFiles(experiences: ExperienceItem[]) {
  const { experienceBoothItemsVisible: chosen } = readPreferences()
  return chosen.length ? experiences.filter(({ key }) => chosen.some(({ value }) => value === key)) : experiences
}

/** Games come along with experiences, and never alone. */
async function listItems(experiences: ExperienceItem[], signal: AbortSignal) {
  if (!experiences.length || readPreferences().experienceBoothExperiencesOnly) return experiences
  const games = await findGames(signal)
  return [...games.map(toGameItem), ...experiences]
}
