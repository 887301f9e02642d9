import { after } from '../../core/clock.ts'
import { readPreferences, updatePreferences } from '../../core/preferences.ts'
import { watchPreferences } from '../../core/watchPreferences.ts'

/** Counts down the seconds for which wrong passcodes close the keypad: once, however many screens there are. */
export function countDownLockOut() {
  let stop = () => {}
  const end = watchPreferences(['passwordAttemptBlockedTime'], () => {
    stop()
    if (readPreferences().passwordAttemptBlockedTime > 0) stop = after(1000, lower)
  })
  return () => {
    end()
    stop()
  }
}

const lower = () =>
  updatePreferences(({ passwordAttemptBlockedTime: left }) => ({ passwordAttemptBlockedTime: Math.max(0, left - 1) }))
