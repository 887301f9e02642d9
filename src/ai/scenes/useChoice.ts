import { useState } from 'react'
import { usePreference } from '../../core/preferences.ts'
import type { AIScene } from '../../core/records.ts'
import { type Choice, type SceneShelf, toChoice } from './chooseScenes.ts'

const none: readonly AIScene[] = []

/** The event's scenes, and what the operator makes of them until it is saved. It ends when the event gets others. */
export function useChoice(shelves: readonly SceneShelf[]) {
  const stored = usePreference('photoAISelectedScenes') ?? none
  // A choice is stored in its own order at first, and then in the service's.
  const version = JSON.stringify(stored.map(({ preview }) => preview).sort())
  const [changed, setChanged] = useState<{ version: string; choice: Choice }>()
  return {
    stored,
    choice: changed?.version === version ? changed.choice : toChoice(stored, shelves),
    change: (choice: Choice) => setChanged({ version, choice }),
    forget: () => setChanged(undefined),
  }
}
