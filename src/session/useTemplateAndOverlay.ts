import { useEffect, useState } from 'react'
import type { KalvionSessionType } from '../core/enums.ts'
import { readPreferences } from '../core/preferences.ts'
import { loadTemplateAndOverlay, type TemplateAndOverlay } from './templates.ts'

export type { TemplateAndOverlay }

/**
 * The template, printable sheet and background of a session type. The indexes are positions in the type's
 * `TemplateDesign`: without one the newest template counts, and -1 means that the guest hasn't chosen yet.
 */
export function useTemplateAndOverlay(
  sessionType: KalvionSessionType | undefined,
  overlayIndex?: number,
  printableGifIndex?: number,
): TemplateAndOverlay {
  const [found, setFound] = useState<TemplateAndOverlay>({ template: null, backgroundURL: null })
  useEffect(() => {
    let current = true
    if (sessionType) {
      loadTemplateAndOverlay(readPreferences(), sessionType, overlayIndex, printableGifIndex).then((loaded) => {
        if (current) setFound(loaded)
      })
    }
    return () => {
      current = false
    }
  }, [sessionType, overlayIndex, printableGifIndex])
  return found
}
