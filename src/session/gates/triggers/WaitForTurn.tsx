/*
 * Hands every compass heading to the follower of `followStart`, which keeps the first one, and
 * answers the gate when it reports enough turn.
 */
import { useEffect, useEffectEvent } from 'react'
import { readPreferences } from '../../../core/preferences.ts'
import { startCompass } from '../../../platform/devices/compass.ts'
import type { PageProps } from '../../stagePages.tsx'
import { followStart } from './followStart.ts'
import { MotionTriggerOverlay } from './overlays.tsx'

/** Starts the session when somebody turns the booth on its spinner. */
export function WaitForTurn({ session, answer }: PageProps) {
  const start = useEffectEvent(() => answer())
  useEffect(() => {
    // Made anew on each mount, so the first heading after that is the reference.
    const hasLeft = followStart(readPreferences().motionTriggerOffset)
    return startCompass((heading) => hasLeft(heading) && start())
  }, [])
  return <MotionTriggerOverlay stop={() => session.onBack(false)} />
}
