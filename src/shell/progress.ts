// What the booth does with itself, while nobody can use it.
import { useSyncExternalStore } from 'react'
import { createListeners } from '../core/listeners.ts'
import type { TextKey } from '../i18n/i18n.ts'

let running: readonly { title: TextKey }[] = []
const changes = createListeners()

/** Covers all screens with a sheet that nobody can close. Answers the function that takes it away. */
export function showProgress(title: TextKey) {
  const progress = { title }
  running = [...running, progress]
  changes.tell()
  return () => {
    running = running.filter((other) => other !== progress)
    changes.tell()
  }
}

/** The newest, since only one sheet can be on top. */
export const useProgress = () => useSyncExternalStore(changes.add, () => running.at(-1))
