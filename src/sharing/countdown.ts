import { useEffect, useEffectEvent, useState } from 'react'
import { after } from '../core/clock.ts'
import { type Preferences, readPreferences } from '../core/preferences.ts'
import type { SharingPageParams } from './sharedResult.ts'

type Settings = Pick<Preferences, 'timeoutSharing' | 'timeoutSharingQr' | 'useQrToStart'>

/** How many seconds guests have to share a fresh result. Without a time they are done at once, and so are previews. */
export function getSharingTime({ recordFromSettings, previewEffect }: SharingPageParams, settings: Settings) {
  if (recordFromSettings || previewEffect) return 0
  return (settings.useQrToStart && settings.timeoutSharingQr) || settings.timeoutSharing || 0
}

/** Acts after so many seconds. They begin anew each time that the countdown may run again. */
export function useCountdown(running: boolean, seconds: number, action: () => void) {
  const act = useEffectEvent(action)
  const start = useEffectEvent(() => after(seconds * 1000, () => act()))
  useEffect(() => (running ? start() : undefined), [running])
}

/** Whether guests may still take their photos again. The time stands still while they are asked something. */
export function useRetakeWindow(offered: boolean, paused: boolean) {
  const [seconds, setSeconds] = useState(() => readPreferences().timeoutRetake || 5)
  const isOpen = offered && seconds >= 0
  useEffect(
    () => (isOpen && !paused ? after(1000, () => setSeconds(seconds - 1)) : undefined),
    [isOpen, paused, seconds],
  )
  return isOpen
}
