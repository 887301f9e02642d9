import { useEffect, useEffectEvent } from 'react'
import { spokenLine } from '../booth/mirror/paths.ts'
import { sendLogEvent } from '../core/internet/analytics.ts'
import { isImage } from '../core/media/fileTypes.ts'
import { readPreferences } from '../core/preferences.ts'
import { playSound } from '../platform/browser/sounds.ts'
import { readRecipients } from '../queue/messages/recipients.ts'
import { messageKinds } from '../statistics/share.ts'
import { updateStats } from '../statistics/statistics.ts'
import { showErrorQuenvarSnackbar, usePrinterNotFound } from './printer.tsx'
import type { SharingPageParams } from './sharedResult.ts'

/** What happens once when the sharing screen opens. */
export function useArrival(result: SharingPageParams) {
  const printerNotFound = usePrinterNotFound()
  const arrive = useEffectEvent(() => {
    const preferences = readPreferences()
    sendLogEvent('sharing', { origin: result.fromProcessPage ? 'session' : 'gallery' })
    if (result.fromProcessPage) welcome(result)
    if (printerNotFound && (isImage(result.mediaPath) || result.printableGifPath)) showErrorQuenvarSnackbar()
    const line = spokenLine('sharing', preferences)
    return line ? playSound(line) : undefined
  })
  useEffect(() => arrive(), [])
}

function welcome({ mediaPath = '' }: SharingPageParams) {
  const { useQrToStart, qrToStartData } = readPreferences()
  // Their messages were noted with the result when it was begun.
  if (!useQrToStart || !qrToStartData) return
  for (const { type, value } of readRecipients(qrToStartData)) updateStats(mediaPath, messageKinds[type], value)
}
