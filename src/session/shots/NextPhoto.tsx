import { useWait } from '../../core/clock.ts'
import { readPreferences } from '../../core/preferences.ts'
import type { PageProps } from '../stagePages.tsx'

/** The camera picture stays in view until the next photo of a burst is counted down; a mirror booth does so at once. */
export function NextPhoto({ answer }: PageProps) {
  useWait(readPreferences().mirrorBoothEnabled ? 0 : 1500, answer)
  return null
}
