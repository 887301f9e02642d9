import { useEffect } from 'react'
import { readPreferences, updatePreferences, usePreference } from '../../../core/preferences.ts'
import type { ExperienceItem } from '../../../core/records.ts'
import { useIsFocused } from '../../../shell/navigation.ts'
import { getLayoutVariant, useLayoutVariant } from '../../../ui/layout.ts'
import { findGames } from '../../box/games.ts'
import { getExperiences, toGameItem } from '../pack.ts'
import { fitRows, keepThere, shuffleIntoRows } from './grid.ts'

/** The rows of the menu; none until there is an experience to choose. */
export function useGrid() {
  const stored = usePreference('experienceBoothItems')
  const focused = useIsFocused()
  useEffect(() => {
    if (!focused) return
    const end = new AbortController()
    renewGrid(end.signal)
    return () => end.abort()
  }, [focused])
  return fitRows(stored, useLayoutVariant())
}

/** Guests find the same tiles in the same places, until the settings have emptied the grid. */
async function renewGrid(signal: AbortSignal) {
  const experiences = await getExperiences()
  const kept = keepThere(readPreferences().experienceBoothItems, experiences)
  const grid = kept.length ? kept : await buildGrid(getExperienceFiles(experiences), signal)
  if (!signal.aborted) updatePreferences({ experienceBoothItems: grid })
}

/** Those that the operator has chosen. */
function getExperienceFiles(experiences: ExperienceItem[]) {
  const { experienceBoothItemsVisible: chosen } = readPreferences()
  return chosen.length ? experiences.filter(({ key }) => chosen.some(({ value }) => value === key)) : experiences
}

async function buildGrid(experiences: readonly ExperienceItem[], signal: AbortSignal) {
  if (!experiences.length) return []
  const games = readPreferences().experienceBoothExperiencesOnly ? [] : await findGames(signal)
  return shuffleIntoRows([...games.map(toGameItem), ...experiences], getLayoutVariant())
}
