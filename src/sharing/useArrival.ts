/*
 * Notes the visit, warns of a missing printer and speaks the mirror's line, all in one effect that
 * runs when the component mounts.
 */
import { useEffect, useEffectEvent } from 'react'
import { spokenLine } from '../booth/mirror/paths.ts'
import { sendLogEvent } from '../core/internet/analytics.ts'
import { isImage } from '../core/media/fileTypes.ts'
import { readPreferences } from '../core/preferences.ts'
import { playSound } from '../platform/browser/sounds.ts'
import { showErrorQuenvarSnackbar, usePrinterNotFound } from './printer.tsx'
import type { SharingPageParams } from './sharedResult.ts'

/** What happens once when the sharing screen opens. */
export function useArrival(result: SharingPageParams) {
  const printerNotFound = usePrinterNotFound()
  // As an effect event it reads the values of the render without being a dependency, so a printer
  // that goes missing later brings no second visit or line.
  const arrive = useEffectEvent(() => {
    const preferences = readPreferences()
    sendLogEvent('sharing', { origin: result.fromProcessPage ? 'session' : 'gallery' })
    if (printerNotFound && (isImage(result.mediaPath) || result.printableGifPath)) showErrorQuenvarSnackbar()
    const line = spokenLine('sharing', preferences)
    // What playSound returns becomes the effect's clean-up.
    return line ? playSound(line) : undefined
  })
  useEffect(() => arrive(), [])
}
