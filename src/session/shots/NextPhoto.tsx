import { useWait } from '../../core/clock.ts'
import type { PageProps } from '../stagePages.tsx'

/** The camera picture stays in view until the next photo of a burst is counted down. */
export function NextPhoto({ answer }: PageProps) {
  useWait(1500, answer)
  return null
}
