import { type ReactNode, useState } from 'react'
import { useFromPreferences } from '../../core/preferences.ts'
import { ExternalScreen } from '../../external_screen/ExternalScreen.tsx'
import { useIsCovered, useIsFocused } from '../../shell/navigation.ts'
import { Covered } from '../../ui/Covered.tsx'
import { useIdle } from '../../ui/touch/useIdle.ts'
import { AttractScreen } from './AttractScreen.tsx'
import { attractWait, chooseAttract } from './chooseAttract.ts'
import { useWake } from './useWake.ts'

/** A screen that calls guests when nobody touches it. It neither does so nor waits while something lies over it. */
export function InactivityHandler({ children }: { children: ReactNode }) {
  const wanted = useFromPreferences((preferences) => !!chooseAttract(preferences, false).source)
  const wait = useFromPreferences(attractWait)
  const [idle, setIdle] = useState(false)
  const focused = useIsFocused()
  const covered = useIsCovered()
  const onTop = focused && !covered
  const calls = wanted && onTop && idle
  useIdle(wanted && onTop && !idle, wait, () => setIdle(true))
  useWake(calls, () => setIdle(false))

  return (
    <>
      <Covered when={calls}>{children}</Covered>
      {calls && (
        <>
          <AttractScreen />
          <ExternalScreen enableAttractScreen />
        </>
      )}
    </>
  )
}
