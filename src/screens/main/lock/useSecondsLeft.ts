import { useEffectEvent, useLayoutEffect, useState } from 'react'
import { date, every, now } from '../../../core/clock.ts'
import { useFromPreferences } from '../../../core/preferences.ts'
import { LOCKED_SINCE } from '../../../core/storageKeys.ts'
import { readJson, writeJson } from '../../../core/store.ts'
import { getSecondsLeft, isLocked } from '../../../shell/lockTimes.ts'

/** Counts down to the event while the idle lock is on, and acts when it begins. */
export function useSecondsLeft(open: () => void) {
  const [left, setLeft] = useState(0)
  const startTime = useFromPreferences((stored) => (isLocked(stored) ? stored.idleLockScreenStartTime : null))
  const act = useEffectEvent(open)

  useLayoutEffect(() => {
    if (!startTime) return writeJson(LOCKED_SINCE, undefined)
    const seen = now()
    const look = () => {
      const today = date().getTime()
      // By a clock that was ahead, the lock would begin after the event, and last until the next day.
      const since = Math.min(getBeginning(startTime, today), today - (now() - seen))
      const next = getSecondsLeft(startTime, since, today)
      setLeft(next)
      if (!next) act()
    }
    look()
    return every(1000, look)
  }, [startTime])
  return left
}

/** When this lock began. A reload doesn't begin it anew. */
function getBeginning(startTime: string, today: number) {
  const lock = readJson<{ startTime: string; since: number }>(LOCKED_SINCE)
  // A clock that is set back was wrong before.
  if (lock?.startTime === startTime && lock.since <= today) return lock.since
  writeJson(LOCKED_SINCE, { startTime, since: today })
  return today
}
