import { useEffect, useEffectEvent, useState } from 'react'
import { after } from '../core/clock.ts'
import { type Preferences, readPreferences, useFromPreferences } from '../core/preferences.ts'
import { useQuenvar } from '../devices/printing/ManageQuenvar.ts'
import { readRecipients } from '../queue/messages/recipients.ts'
import { readResult } from '../queue/results.ts'
import { navigate, useIsFocused } from '../shell/navigation.ts'
import { ABANDONED, useIdle, waitFromLastTouch } from '../ui/touch/useIdle.ts'
import type { SharingPageParams } from './sharedResult.ts'

type Settings = Pick<
  Preferences,
  'timeoutSharing' | 'timeoutSharingQr' | 'useQrToStart' | 'qrToStartData' | 'earlySharing'
>

/** What the guests of a fresh result have done on its screen. */
type Visit = {
  /** They have opened another page, or were asked something. */
  interrupted: boolean
  /** They have asked for a message. */
  asked: boolean
}

/**
 * How many seconds guests have to share a fresh result; with 0 they are done at once. Undefined: until they say so, or
 * have walked away.
 */
export function getSharingTime(settings: Settings, visit: Visit) {
  const { timeoutSharing, useQrToStart, qrToStartData, earlySharing } = settings
  const timeoutSharingQr = useQrToStart && settings.timeoutSharingQr
  if (!useQrToStart || !qrToStartData) return timeoutSharing && (timeoutSharingQr || timeoutSharing)
  // Whom their code names gets the file anyway.
  if (visit.interrupted && !visit.asked) return undefined
  if (timeoutSharingQr) return timeoutSharingQr
  return visit.asked || readRecipients(qrToStartData).length > 0 || !earlySharing ? 0 : undefined
}

/**
 * Ends the visit of a fresh result's guests when their time is over, or when they have walked away from an open page. Of an
 * older file only the open page closes.
 */
export function useSharingTime(result: SharingPageParams, asking: boolean, zooming: boolean, end: () => void) {
  const { fromProcessPage = false, mediaPath } = result
  const isBusy = !useIsFocused() || asking
  const [isConnected, isConnecting] = [useQuenvar('isConnected'), useQuenvar('loading')]
  const [interrupted, setInterrupted] = useState(isBusy)
  if (isBusy && !interrupted) setInterrupted(true)

  const asked = !!readResult(mediaPath)?.collectedEntries?.length
  const seconds = useFromPreferences((now) => getSharingTime(now, { interrupted, asked }))
  const counting = !isBusy && !zooming && !isConnecting && seconds !== undefined
  useCountdown(fromProcessPage && counting, seconds ?? 0, end, isConnected)
  useIdle(fromProcessPage && !counting, ABANDONED, end)
  useIdle(!fromProcessPage && isBusy, ABANDONED, () => navigate('SharingPage', result))
}

/** Acts after so many seconds. They begin anew with each touch, when the countdown may run again, and when `news` changes. */
function useCountdown(running: boolean, seconds: number, action: () => void, news: unknown) {
  const act = useEffectEvent(action)
  const begin = useEffectEvent(() => after(seconds * 1000, () => act()))
  useEffect(() => (running ? waitFromLastTouch(() => begin()) : undefined), [running, news])
}

/** Whether guests may still take their photos again. The time stands still while they are asked something. */
export function useRetakeWindow(fresh: boolean, paused: boolean) {
  const isOffered = useFromPreferences((now) => now.retakePhotoVideo && now.timeoutRetake !== 0)
  const [seconds, setSeconds] = useState(() => readPreferences().timeoutRetake || 5)
  const isOpen = fresh && isOffered && seconds >= 0
  useEffect(
    () => (isOpen && !paused ? after(1000, () => setSeconds(seconds - 1)) : undefined),
    [isOpen, paused, seconds],
  )
  return isOpen
}
